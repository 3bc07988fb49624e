// What the sample data is made from.

export interface CompanySeed {
  id: string;
  name: string;
  /** The moment that the sample data is made around. */
  now: Date;
}

export interface Person {
  id: string;
  name: string;
  email: string;
  /** Without one the person cannot sign in with a password. */
  password?: string;
  /** The code that is asked for after the password. */
  secondFactor?: string;
}

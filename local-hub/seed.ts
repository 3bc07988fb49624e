// What the sample data is made from.

export interface CompanySeed {
  id: string;
  name: string;
  /** The moment around which the sample data is made. */
  now: Date;
}

export interface Person {
  id: string;
  name: string;
  email: string;
  /** A person without a password signs in another way. */
  password?: string;
  /** The code that is asked for after the password. */
  secondFactor?: string;
}

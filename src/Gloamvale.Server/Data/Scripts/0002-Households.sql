-- How often somebody has done something, until when that counts.
CREATE TABLE Quotas (
    Name TEXT NOT NULL,
    Who TEXT NOT NULL,
    Taken INTEGER NOT NULL,
    Ends BIGINT NOT NULL,
    PRIMARY KEY (Name, Who)
);

ALTER TABLE Members ADD COLUMN Household TEXT;
CREATE INDEX MembersOfPlayer ON Members (PlayerId);
CREATE INDEX MembersOfHousehold ON Members (Household);

-- From where it was last written.
ALTER TABLE Saves ADD COLUMN Household TEXT;
CREATE INDEX SavesOfHousehold ON Saves (Household);

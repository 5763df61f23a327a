namespace DEZidaz.Pet;

/// <summary>Hears whether another pet comes along from now on.</summary>
public delegate void RaisedPetSelectEventHandler(bool success);

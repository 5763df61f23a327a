namespace DEZidaz.Pet;

/// <summary>Hears of a new pet; none if there is none.</summary>
public delegate void RaisedPetCreateEventHandler(int ptype, RaisedPetData? pdata, object? inUserData);

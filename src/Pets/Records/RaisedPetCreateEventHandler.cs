namespace DEZidaz.Pet;

/// <summary>Callback with a new pet; null if it couldn't be created.</summary>
public delegate void RaisedPetCreateEventHandler(int ptype, RaisedPetData? pdata, object? inUserData);

namespace DEZidaz.Pet;

/// <summary>Hears which pets of a kind there are; none also if the server didn't answer.</summary>
public delegate void RaisedPetGetEventHandler(int ptype, List<RaisedPetData>? pdata, object? inUserData);

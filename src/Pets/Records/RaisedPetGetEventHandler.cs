namespace DEZidaz.Pet;

/// <summary>Callback with the pets of one type; null if there are none or the request failed.</summary>
public delegate void RaisedPetGetEventHandler(int ptype, List<RaisedPetData>? pdata, object? inUserData);

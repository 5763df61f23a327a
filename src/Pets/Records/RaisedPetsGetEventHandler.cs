namespace DEZidaz.Pet;

/// <summary>Callback with the pets of several types; null if there are none or the request failed.</summary>
public delegate void RaisedPetsGetEventHandler(int[] ptype, List<RaisedPetData>? pdata, object? inUserData);

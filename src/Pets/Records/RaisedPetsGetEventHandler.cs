namespace DEZidaz.Pet;

/// <summary>Hears which pets of some kinds there are; none also if the server didn't answer.</summary>
public delegate void RaisedPetsGetEventHandler(int[] ptype, List<RaisedPetData>? pdata, object? inUserData);

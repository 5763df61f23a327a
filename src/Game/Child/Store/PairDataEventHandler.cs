namespace DEZidaz;

/// <summary>Callback that receives a requested record, or null after a failure.</summary>
public delegate void PairDataEventHandler(PairData? pairData, object? inUserData);

namespace DEZidaz;

/// <summary>Gets a record that was asked for; null after a failure.</summary>
public delegate void PairDataEventHandler(PairData? pairData, object? inUserData);

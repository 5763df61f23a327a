namespace DEZidaz;

/// <summary>Hears of a server call: its progress, then exactly one COMPLETE or ERROR.</summary>
public delegate void ServiceEventHandler(
    string inType,
    ServiceEvent inEvent,
    float inProgress,
    object? inObject,
    object? inUserData
);

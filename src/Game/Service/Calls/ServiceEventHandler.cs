namespace DEZidaz;

/// <summary>Callback of a server call. Receives progress events, then exactly one COMPLETE or ERROR.</summary>
public delegate void ServiceEventHandler(
    string inType,
    ServiceEvent inEvent,
    float inProgress,
    object? inObject,
    object? inUserData
);

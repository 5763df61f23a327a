namespace DEZidaz;

/// <summary>Callback of a resource request. Receives progress events, then exactly one COMPLETE with the object, or ERROR.</summary>
public delegate void ResourceEventHandler(
    string inURL,
    ResourceLoadEvent inEvent,
    float inProgress,
    object? inObject,
    object? inUserData
);

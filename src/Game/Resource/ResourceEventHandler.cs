namespace DEZidaz;

/// <summary>Hears of a resource request: the normalised address, progress, then exactly one COMPLETE with the object or ERROR.</summary>
public delegate void ResourceEventHandler(
    string inURL,
    ResourceLoadEvent inEvent,
    float inProgress,
    object? inObject,
    object? inUserData
);

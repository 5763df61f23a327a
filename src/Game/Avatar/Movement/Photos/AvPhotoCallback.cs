namespace DEZidaz.Avatar;

/// <summary>Called with a finished photo.</summary>
public delegate void AvPhotoCallback(Texture? inTexture, object? inUserData);

namespace DEZidaz.Avatar;

/// <summary>Hears of a finished picture.</summary>
public delegate void AvPhotoCallback(Texture? inTexture, object? inUserData);

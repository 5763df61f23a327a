namespace DEZidaz.ImageData;

/// <summary>Hears whether every picture of a batch has reached the server.</summary>
public delegate void OnImageSaved(bool allSaved);

namespace DEZidaz.ImageData;

/// <summary>Callback that receives whether all pictures of a batch have been uploaded.</summary>
public delegate void OnImageSaved(bool allSaved);

namespace DEZidaz;

/// <summary>A post or download on its way.</summary>
public interface IWWWAsync
{
    WebRequest? pWebRequest { get; }

    /// <summary>Null before it was sent.</summary>
    string? pURL { get; }

    ResourceType pResourceType { get; }

    bool pIsDone { get; }

    float pProgress { get; }

    string? pError { get; }

    string? pData { get; }

    byte[]? pBytes { get; }

    Texture? pTexture { get; }

    SoundClip? pAudioClip { get; }

    Archive? pAssetBundle { get; }

    /// <summary>Outlives the scene that asked for it; other pictures are given up with theirs.</summary>
    bool pIsKept { get; set; }

    /// <summary>One step of the transfer; true when it is over.</summary>
    bool Update();

    void Kill();

    /// <summary>True if it ends with the scene.</summary>
    bool OnSceneLeft();
}

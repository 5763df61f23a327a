namespace Zidaz;

/// <summary>Plays named clips on the object and what lies below it, one at a time.</summary>
public sealed class ClipPlayer : Component
{
    /// <summary>Those of the scene; see <see cref="Add"/> for more.</summary>
    public List<Clip> Clips { get; set; } = [];

    public Clip? Default { get; set; }

    /// <summary>Plays the default clip whenever it is enabled.</summary>
    public bool PlayOnStart { get; set; }

    /// <summary>For clips without a wrap mode of their own.</summary>
    public WrapMode Wrap { get; set; }

    /// <summary>The playing clip's name; empty when none plays.</summary>
    public string Playing => throw new NotImplementedException();

    public bool IsPlaying(string? name = null) => throw new NotImplementedException();

    public void Add(Clip clip, string? name = null) => throw new NotImplementedException();

    public void Remove(string name) => throw new NotImplementedException();

    public Clip? Find(string name) => throw new NotImplementedException();

    /// <summary>The default clip without a name; false if there is no such clip.</summary>
    public bool Play(string? name = null) => throw new NotImplementedException();

    public bool CrossFade(string name, float seconds = .3f) => throw new NotImplementedException();

    public void Stop(string? name = null) => throw new NotImplementedException();

    /// <summary>Back to the first pose.</summary>
    public void Rewind(string? name = null) => throw new NotImplementedException();

    public float GetTime(string name) => throw new NotImplementedException();

    public void SetTime(string name, float seconds) => throw new NotImplementedException();

    public float GetSpeed(string name) => throw new NotImplementedException();

    public void SetSpeed(string name, float speed) => throw new NotImplementedException();
}

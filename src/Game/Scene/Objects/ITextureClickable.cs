namespace DEZidaz;

/// <summary>An object that is seen only on a surface, and answers to taps there.</summary>
public interface ITextureClickable
{
    void OnClick();
}

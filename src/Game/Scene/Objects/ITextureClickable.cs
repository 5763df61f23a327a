namespace DEZidaz;

/// <summary>Implemented by objects that are seen only on a render texture, and react to taps there.</summary>
public interface ITextureClickable
{
    void OnClick();
}

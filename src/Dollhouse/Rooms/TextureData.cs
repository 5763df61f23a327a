namespace DEZidaz.Room;

/// <summary>A wallpaper or floor that waits for its walls.</summary>
public class TextureData(Texture texture, RoomObject roomObject)
{
    public readonly Texture _Texture = texture;
    public readonly RoomObject _RoomObject = roomObject;
}

namespace DEZidaz.Room;

/// <summary>Wallpaper or floor that is waiting for its room to be created.</summary>
public class TextureData(Texture texture, RoomObject roomObject)
{
    public readonly Texture _Texture = texture;
    public readonly RoomObject _RoomObject = roomObject;
}

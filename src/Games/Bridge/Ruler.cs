namespace ZVQMiniGames.Measurement.BridgeBuilder;

using System.Globalization;
using DEZidaz.Tween;
using ZVQMiniGames.Util;

/// <summary>A ruler as long as the bridge, with a numbered mark for each inch. It measures the object that lies on it.</summary>
public class Ruler : Component
{
    /// <summary>Smallest distance between two marks at which their numbers keep full size, in meters.</summary>
    private const float RoomForNumber = .42f;
    private const float SlideTime = .2f;

    /// <summary>
    /// How far beyond the ends of the ruler an object can be dropped, in meters. A child that measures carefully drops it right at the end.
    /// </summary>
    private const float Margin = .5f;

    public Template m_MarkerTemplate;
    public SceneObject m_MarkerContainer;
    public SceneObject m_ObjHolder;
    public SpriteRenderer m_Background;

    /// <summary>Dotted line from the end of the measured object to its number.</summary>
    public SceneObject m_DottedMarker;
    public Vector3 m_DottedMarkerOffset;
    public Vector3 m_ObjectHolderOffset;

    private readonly List<Marker> mMarkerList = [];
    private float mLength;
    private RangeMap mRangeMap;
    private SceneObject? mSnappedObject;

    /// <summary>In meters.</summary>
    public float pWidth => m_Background.WorldBox.Size.X;

    [NotInScene]
    public SceneObject? pSnapedObj
    {
        get => mSnappedObject;
        set
        {
            mSnappedObject = value;
            if (value == null)
                m_DottedMarker.Active = false;
        }
    }

    protected override void Start()
    {
        base.Start();
        m_DottedMarker.Active = false;
    }

    public void SetLength(int inches, float scaleInWorld)
    {
        ClearMarkers();
        var size = m_Background.Sprite!.Size / m_Background.Sprite.PixelsPerUnit;
        m_Background.Transform.LocalScale = m_Background.Transform.LocalScale with { X = scaleInWorld / size.X };
        m_ObjHolder.Transform.LocalPosition = new Vector3(scaleInWorld / 2, 0, 0) + m_ObjectHolderOffset;
        if (Get<BoxCollider>() is { } area)
            area.Size = area.Size with { X = scaleInWorld + 2 * Margin };
        mLength = inches;
        mRangeMap = new RangeMap
        {
            _Max = new() { _Value = inches, _MappedValue = 1 },
        };
        for (var inch = 1; inch < inches; inch++)
        {
            var mark = m_MarkerTemplate.Copy(m_MarkerContainer).Get<Marker>()!;
            mark.Owner.Name = $"RulerMarker{inch}";
            mark.Transform.LocalPosition = new Vector3(
                mRangeMap.GetMappedValue(inch) * scaleInWorld - scaleInWorld / 2,
                0,
                0
            );
            mark.pText = $"{inch}";
            mark.mText.Transform.LocalScale = new Vector3(Math.Min(scaleInWorld / inches / RoomForNumber, 1));
            mMarkerList.Add(mark);
        }
    }

    /// <summary>Aligns an object with the start of the ruler; it slides there from where it was dropped.</summary>
    public void SnapObject(SceneObject thing)
    {
        pSnapedObj = thing;
        var place = thing.Transform.Position;
        thing.SetParent(m_ObjHolder, keepWorld: false);
        thing.Transform.LocalPosition = Vector3.Zero;
        thing.GlideFrom(place, SlideTime);
        if (thing.Get<Measurable>() is { } measured)
            measured.pIsMeasured = true;
    }

    public void ShowMeasurement(float length)
    {
        if (
            length > mLength
            || mMarkerList.Find(mark => mark.pText == length.ToString(CultureInfo.InvariantCulture)) is not { } found
        )
            return;
        m_DottedMarker.Transform.Position = found.Transform.Position + m_DottedMarkerOffset;
        m_DottedMarker.Active = true;
    }

    public void ClearMarkers()
    {
        foreach (var mark in mMarkerList)
            Destroy(mark.Owner);
        mMarkerList.Clear();
    }
}

namespace DEZidaz;

using DEZidaz.Content.Util;

/// <summary>Screen of the credits, which scroll upwards in an endless loop until it is closed.</summary>
public class UICreditsScroll : UI
{
    public Font? _Font;
    public Vector2 _LabelSize;

    /// <summary>Label that is copied for each line.</summary>
    public UIWidget _labelTemplate;
    public float _TextScale = 50;

    /// <summary>Width and height of the label of a line that is bold but not underlined.</summary>
    public float _BoldTextScale = 50;

    /// <summary>Color of lines that are both bold and underlined.</summary>
    public Color _BoldTextColor = new(1, .92157f, .01569f);
    public Color _UnderlineTextColor = new(0, 1, 1);
    public Color _TextColor = Color.White;

    /// <summary>Scrolling speed, in units per tick.</summary>
    public float _ScrollRate = 3;

    /// <summary>Parent of the lines, which is moved to scroll them.</summary>
    public SceneObject? _AnchorObject;
    public SceneObject? _MessageObject;
    public float _TextStartOffset = -300;
    public float _NextLineOffset = 2;

    /// <summary>Distance scrolled past the last line before the credits start again.</summary>
    public float _ResetOffset = 30;

    private Table? mCreditsTable;

    public void EndCredits()
    {
        Destroy(Owner);
        if (_MessageObject != null)
            _MessageObject.Send("EndScroll");
    }

    protected override void Start()
    {
        base.Start();
        SetExclusive();
        ResourceManager.Load(GameConfig.GetKeyData("CreditsFile"), Loaded<string>.Then(this, OnFileLoaded));
    }

    protected override void Update()
    {
        base.Update();
        if (mCreditsTable == null || _AnchorObject == null)
            return;
        var place = _AnchorObject.Transform.LocalPosition;
        place.Y += _ScrollRate;
        if (place.Y > _NextLineOffset * mCreditsTable.GetRecordCount() + _ResetOffset)
            place.Y = _TextStartOffset;
        _AnchorObject.Transform.LocalPosition = place;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BackButton)
            Destroy(Owner);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        RemoveExclusive();
    }

    private void OnFileLoaded(string? text)
    {
        if (text != null)
            Build(text);
    }

    internal void Build(string text)
    {
        var file = new TableXMLReader();
        file.LoadString(text);
        if (file["tnCredits"] is not { } table)
        {
            Log.Error("The credits have no table tnCredits");
            return;
        }
        var line = table.GetFieldIndex("tfString");
        var bold = table.GetFieldIndex("tfBold");
        var underlined = table.GetFieldIndex("tfUnderLine");
        for (var i = 0; i < table.GetRecordCount(); i++)
        {
            var content = table.GetValue<string>(line, i) ?? "";
            AddLine(
                i,
                content,
                content.Length > 0 && table.GetValue<int>(bold, i) == 1,
                content.Length > 0 && table.GetValue<int>(underlined, i) == 1
            );
        }
        _labelTemplate.pVisible = false;
        mCreditsTable = table;
    }

    private void AddLine(int index, string content, bool isBold, bool isUnderlined)
    {
        var label = _labelTemplate.Duplicate(true);
        label.Owner.SetParent(_AnchorObject, keepWorld: false);
        label.Name = $"Label {index}";
        if (_Font != null)
            label._Text!.Font = _Font;
        label.pSize =
            isBold && !isUnderlined ? new Vector2(_BoldTextScale) : new Vector2((int)_LabelSize.X, (int)_LabelSize.Y);
        label.pText = content;
        label.pLocalPosition = new Vector3(0, _TextStartOffset - _NextLineOffset * index, 0);
        label.pTextColor = isUnderlined
            ? isBold
                ? _BoldTextColor
                : _UnderlineTextColor
            : _TextColor;
    }
}

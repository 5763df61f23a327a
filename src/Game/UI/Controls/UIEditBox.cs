namespace DEZidaz;

using System.Text.RegularExpressions;

/// <summary>Text input widget. Notifies its screen of every change and of the end of editing.</summary>
public class UIEditBox : UIWidget
{
    /// <summary>Pattern that the text has to match: characters that would break the match are rejected. Empty accepts everything.</summary>
    public string _RegularExpression = "";

    private TextField? mInputField;
    private Regex? mExpression;

    public override string pText
    {
        get => Field.OrNull() is { } input ? input.Content : "";
        set
        {
            if (Field.OrNull() is { } input)
                input.Content = value;
        }
    }

    public bool IsValidText() => Regex.IsMatch(pText, _RegularExpression);

    public override void Initialize(UI? parentUI, UIWidget? parentWidget)
    {
        base.Initialize(parentUI, parentWidget);
        if (mInputField != null || Field.OrNull() is not { } field)
            return;
        mInputField = field;
        _Text = field.Shown;
        field.Edited += text => pEventTarget?.TriggerOnEdit(this, text);
        field.Changed += text => pEventTarget?.TriggerOnValueChanged(this, text);
        if (_RegularExpression.Length == 0)
            return;
        mExpression = new Regex(_RegularExpression);
        field.Check = (text, place, typed) => mExpression.IsMatch(text + typed) ? typed : '\0';
    }

    public override void OnSelectionByTab(bool selected)
    {
        base.OnSelectionByTab(selected);
        if (Field.OrNull() is not { } field)
            return;
        if (!selected)
        {
            field.Deselect();
            return;
        }
        var click = new PointerEvent { Button = PointerButton.Primary };
        field.OnPointerClick(click);
        pEventTarget?.TriggerOnClick(this, click);
    }

    /// <summary>Updates the placeholder, since the text may have changed while the widget was hidden.</summary>
    protected override void OnVisibleInHierarchyChanged(bool newVisibleInHierarchy)
    {
        base.OnVisibleInHierarchyChanged(newVisibleInHierarchy);
        if (newVisibleInHierarchy && Field.OrNull() is { } field && field.Placeholder.OrNull() is { } placeholder)
            placeholder.Enabled = field.Content.Length == 0;
    }

    [Living]
    private TextField? Field => mInputField != null ? mInputField : Get<TextField>();
}

namespace DEZidaz;

using System.Text.RegularExpressions;

/// <summary>A widget in which a text is written. Its screen hears every change and the end of the editing.</summary>
public class UIEditBox : UIWidget
{
    /// <summary>Only characters with which the text still matches are written; empty lets all in.</summary>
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

    /// <summary>The text may have changed out of sight: the placeholder comes back only without one.</summary>
    protected override void OnVisibleInHierarchyChanged(bool newVisibleInHierarchy)
    {
        base.OnVisibleInHierarchyChanged(newVisibleInHierarchy);
        if (newVisibleInHierarchy && Field.OrNull() is { } field && field.Placeholder.OrNull() is { } placeholder)
            placeholder.Enabled = field.Content.Length == 0;
    }

    [Living]
    private TextField? Field => mInputField != null ? mInputField : Get<TextField>();
}

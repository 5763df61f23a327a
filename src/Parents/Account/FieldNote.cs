namespace DEZidaz.ParentCenter;

/// <summary>Shows an error message below an input field, in the text "Note" inside the field's object.</summary>
internal static class FieldNote
{
    public static void Say(Component field, string text)
    {
        if (field.Owner.FindBelow("Note") is { } note && note.Get<Text>() is { } shown)
            shown.Content = text;
    }

    public static void Clear(params ReadOnlySpan<Component> fields)
    {
        foreach (var field in fields)
            Say(field, "");
    }
}

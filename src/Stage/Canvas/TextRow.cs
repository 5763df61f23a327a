namespace Zidaz;

/// <summary>A row of a text: its glyphs, from the first to before the end, and its measures in units.</summary>
internal record struct TextRow(int First, int End, float Width, float Size, float Left = 0, float Baseline = 0);

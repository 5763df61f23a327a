namespace Zidaz;

/// <summary>Row of a text layout: its range of glyphs (the end is exclusive) and its size and position in units.</summary>
internal record struct TextRow(int First, int End, float Width, float Size, float Left = 0, float Baseline = 0);

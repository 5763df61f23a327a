namespace Zidaz.Services;

/// <summary>Whom a token belongs to: a family's grown-up, or one of its children.</summary>
public sealed record Session(string Token, long FamilyId, long? ChildId);

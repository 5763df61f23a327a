namespace Zidaz.Services;

/// <summary>A login session: the token's family and, unless a parent is logged in, the child.</summary>
public sealed record Session(string Token, long FamilyId, long? ChildId);

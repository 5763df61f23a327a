namespace DEZidaz;

/// <summary>Shows what its template holds.</summary>
public class UIAssignment : UI;

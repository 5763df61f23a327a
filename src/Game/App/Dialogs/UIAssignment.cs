namespace DEZidaz;

/// <summary>Screen without code of its own: it shows the content of its template.</summary>
public class UIAssignment : UI;

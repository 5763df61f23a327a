namespace DEZidaz;

/// <summary>Reads one source for a named input.</summary>
public interface InputProcessor
{
    /// <summary>Writes the input's value; false if the source gives nothing in this tick.</summary>
    bool Update(GameInput input);
    void LateUpdate(GameInput input) { }
    bool IsPressed() => false;
    bool IsUp() => false;
    bool IsDown() => false;
    void Calibrate() { }
    void SetCalibration(float x, float y, float z) { }
}

namespace DEZidaz;

/// <summary>Reads a source for a named input.</summary>
public interface InputProcessor
{
    /// <summary>Sets the input's value. Returns false if the source is inactive in this tick.</summary>
    bool Update(GameInput input);
    void LateUpdate(GameInput input) { }
    bool IsPressed() => false;
    bool IsUp() => false;
    bool IsDown() => false;
    void Calibrate() { }
    void SetCalibration(float x, float y, float z) { }
}

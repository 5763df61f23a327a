/*
 * Feeds a named platform axis into an input: Update reads it, places the value in the vector
 * component that matches the source's axis, and lets GameInput map it to the source's range.
 */
namespace DEZidaz;

/// <summary>Input source: a named axis of the platform.</summary>
public class AxisProcessor(InputInfo mInfo) : InputProcessor
{
    public bool Update(GameInput input)
    {
        if (mInfo._ButtonName.Length > 0)
        {
            var value = Inputs.GetAxis(mInfo._ButtonName);
            // The ranges work because each axis's three flags are neighbours: 1 to 4, 8 to 32 and
            // 64 to 256.
            input.SetValueFromAxis(
                mInfo._Axis switch
                {
                    >= Axis.HORIZONTAL and <= Axis.HORIZONTAL_NEGATIVE => new Vector3(value, 0, 0),
                    >= Axis.VERTICAL and <= Axis.VERTICAL_NEGATIVE => new Vector3(0, value, 0),
                    >= Axis.DEPTH and <= Axis.DEPTH_NEGATIVE => new Vector3(0, 0, value),
                    _ => default,
                },
                mInfo
            );
        }
        return input._Value != 0;
    }
}

namespace GameFramework;

public enum JoyNameType
{
    MoveJoy = 0,
    AttackJoy = 1,
}

/// <summary>What a stick says: where the finger lies from where it pressed.</summary>
public struct JoyData
{
    private const float NoLength = 1e-10f;

    /// <summary>The stick's name.</summary>
    public string name;

    /// <summary>Of length 1: x to the right, z up the screen.</summary>
    public Vector3 direction;

    /// <summary>Goes before the direction unless it is zero.</summary>
    public Vector3 _moveDirection;

    /// <summary>Degrees: 0 is up the screen, then clockwise.</summary>
    public float angle;

    /// <summary>How far the finger lies from where it pressed.</summary>
    public float length;

    public int type;

    public string? action;

    public readonly Vector3 MoveDirection => _moveDirection.LengthSquared() < NoLength ? direction : _moveDirection;

    public void Revert()
    {
        direction = -direction;
        angle = (angle + 180) % 360;
    }

    public void UpdateDirectionByAngle(float angle)
    {
        this.angle = angle;
        direction = direction with { X = MathExtend.Sin(angle), Z = MathExtend.Cos(angle) };
    }
}

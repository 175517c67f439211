namespace Ironvale.Engine;

/// <summary>Lets what rises from an object lean to the side of the screen where it covers the fewest figures.</summary>
public sealed class SmokeLean : Behaviour
{
    /// <summary>How many degrees it may lean to either side, and how many it turns in a second.</summary>
    private const float MOST = 34, HASTE = 40;

    /// <summary>How many degrees more or less are compared with the present lean, and what each counts against a covered figure.</summary>
    private const float STEP = 17, UPRIGHT = .004f;

    private float m_Angle;

    /// <summary>How high it rises, in metres.</summary>
    [Authored]
    public float Height { get; set; } = 4;

    protected internal override void EachFrame()
    {
        if (Camera.Main is not { } camera)
            return;
        float best = 0, least = float.MaxValue;
        for (float angle = -MOST; angle <= MOST; angle += STEP)
        {
            float covered = CoveredAt(angle, camera.Transform) + UPRIGHT * MathF.Abs(angle);
            if (covered < least)
                (best, least) = (angle, covered);
        }

        m_Angle += Math.Clamp(best - m_Angle, -HASTE * Time.Step, HASTE * Time.Step);
        Transform.Rotation = Maths.AngleAxis(m_Angle, camera.Transform.Forward);
    }

    private float CoveredAt(float angle, Transform camera)
    {
        const int PLACES = 5;
        Vector3 way = Vector3.Transform(Vector3.UnitY, Maths.AngleAxis(angle, camera.Forward));
        float sum = 0;
        for (int i = 1; i <= PLACES; i++)
            sum += FigureSpace.At(Transform.Position + way * (Height * i / PLACES));
        return sum;
    }
}

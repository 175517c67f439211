namespace Ironvale.Game;

/// <summary>
/// Draws the people in a battle larger the farther the camera is, or they would be dots beside their buildings. Only the model, the ring
/// and the bar change: hits, shots and positions don't.
/// </summary>
public sealed class FigureSize : Behaviour
{
    /// <summary>Heights of the camera in metres, between which the figures grow.</summary>
    private const float NEAR = 20, FAR = 52;

    private static readonly int s_Color = Shader.Property("_Color");

    private SkinnedRenderer? m_Body;
    private Unit? m_Unit;

    /// <summary>The most that is added to their size, as a fraction of it.</summary>
    [Authored] private float m_Growth = .65f;

    /// <summary>Factor of the model's colours. Dark suits would be blobs otherwise.</summary>
    [Authored] private float m_Brightness = 1.2f;

    /// <summary>Factor of the drawn size.</summary>
    public float Scale { get; private set; } = 1;

    /// <summary>After the camera, before what is anchored to the units.</summary>
    public override int Order => 200;

    public void InitializeMSG(Unit unit)
    {
        m_Unit = unit;
        m_Body = Object.GetBelow<SkinnedRenderer>();
        m_Body?.Material?.SetColor(s_Color, new Color(m_Brightness, m_Brightness, m_Brightness));
    }

    /// <summary>Returns how far a joint, such as the end of a gun, is drawn from where it is.</summary>
    public static Vector3 GetShift(Transform? joint) =>
        joint.Exists() && joint.Object.GetAbove<FigureSize>() is { m_Body: { } body } figure
            ? (joint.Position - body.Transform.Position) * (figure.Scale - 1)
            : Vector3.Zero;

    protected override void AfterFrame()
    {
        if (m_Unit == null || !m_Body.Exists() || BraskUtil.GetMainCamera() is not { } camera)
            return;

        // A rider has to fit into the seat.
        float height = m_Unit.IsInVehicle() ? 0 : camera.Transform.Position.Y;
        Scale = m_Body.DrawScale = 1 + m_Growth * Maths.Clamp01((height - NEAR) / (FAR - NEAR));
    }
}

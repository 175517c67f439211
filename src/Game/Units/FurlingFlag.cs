namespace Ironvale.Game;

/// <summary>Shows who is behind the flag of a headquarters, which waves too much to count as a part of the building.</summary>
public sealed class SeeThroughFlag : Behaviour
{
    public const string JOINT = "bn_flag01";

    /// <summary>Half of the flag's size, and the metres along the view between it and those whom it hides on the ground.</summary>
    private const float HALF_LENGTH = 1.4f, HALF_HEIGHT = .9f, REACH = 9;

    private const float SECONDS_BETWEEN_LOOKS = .2f;

    private static readonly List<Unit> s_Near = [];

    private BuildingUnit? m_Headquarters;
    private Transform? m_Flag;
    private double m_NextLook;

    public void InitializeMSG(Unit unit)
    {
        m_Headquarters = unit as BuildingUnit;
        m_Flag = Core.Util.FindInTransformChildren(unit.GetTransform(), JOINT);
        Enabled = m_Headquarters != null && m_Flag != null && !Host.Options.Headless;
    }

    protected override void EachFrame()
    {
        if (!m_Flag.Exists() || Time.Now < m_NextLook)
            return;
        m_NextLook = Time.Now + SECONDS_BETWEEN_LOOKS;
        ShowHidden(m_Flag);
    }

    private void ShowHidden(Transform flag)
    {
        if (UnitManager.Get() is not { } units || BraskUtil.GetMainCamera()?.Transform is not { } eye)
            return;
        // Buildings face backwards.
        Vector3 middle = flag.Position - flag.Right * HALF_LENGTH - Vector3.UnitY * HALF_HEIGHT, view = Vector3.Normalize(eye.Forward with { Y = 0 });
        units.GetUnitsNear((middle + view * (REACH / 2)) with { Y = 0 }, REACH / 2 + HALF_LENGTH, s_Near);
        foreach (Unit unit in s_Near)
        {
            if (unit is BuildingUnit || unit.GetHealth().IsDead() || unit.IsInVehicle())
                continue;
            Vector3 sight = unit.GetDrawnPosition() + Vector3.UnitY * (unit.GetDrawHeight() / 2) - eye.Position;
            float nearer = Vector3.Dot(middle - eye.Position, eye.Forward) / Vector3.Dot(sight, eye.Forward);
            Vector3 way = eye.Position + sight * nearer - middle;
            if (nearer < 1 && MathF.Abs(Vector3.Dot(way, eye.Right)) < HALF_LENGTH && MathF.Abs(Vector3.Dot(way, eye.Up)) < HALF_HEIGHT)
                unit.Get<FigureLook>()?.ShowThrough(m_Headquarters!);
        }
    }
}

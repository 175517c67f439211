namespace Ironvale.Game;

/// <summary>Furls the flag of a headquarters while a soldier, or a building in the fight, is seen behind it.</summary>
public sealed class FlagFurling : Behaviour
{
    public const string JOINT = "bn_flag01";

    /// <summary>Half of the flag's size, and the metres along the view between it and those whom it hides on the ground.</summary>
    private const float HALF_LENGTH = 1.4f, HALF_HEIGHT = .9f, REACH = 9;

    /// <summary>Of half a figure: the flag needn't cover its middle.</summary>
    private const float SHARE_IN_SIGHT = .85f;

    /// <summary>Metres beside a building in which one wants to see the shots and beams that strike it.</summary>
    private const float AROUND = 1;

    private const float FURLED = .14f, SECONDS_BETWEEN_LOOKS = .2f, SECONDS_FURLED = 2;

    /// <summary>Fraction of the remaining way that is covered in 1/30 s.</summary>
    private const float SPEED = .12f;

    private static readonly List<Unit> s_Near = [];

    private Unit? m_Headquarters;
    private Transform? m_Flag;
    private double m_NextLook, m_Unfurls;

    public void InitializeMSG(Unit unit)
    {
        m_Headquarters = unit;
        m_Flag = Core.Util.FindInTransformChildren(unit.GetTransform(), JOINT);
        Enabled = m_Flag != null && !Host.Options.Headless;
    }

    protected override void EachFrame()
    {
        if (!m_Flag.Exists())
            return;
        if (Time.Now >= m_NextLook)
        {
            m_NextLook = Time.Now + SECONDS_BETWEEN_LOOKS;
            if (HidesSomebody(m_Flag))
                m_Unfurls = Time.Now + SECONDS_FURLED;
        }

        float wanted = Time.Now < m_Unfurls ? FURLED : 1, length = m_Flag.LocalScale.X;
        if (MathF.Abs(wanted - length) > .002f)
            m_Flag.LocalScale = m_Flag.LocalScale with { X = length + (wanted - length) * Time.Ease(SPEED) };
    }

    private bool HidesSomebody(Transform flag)
    {
        if (UnitManager.Get() is not { } units || BraskUtil.GetMainCamera()?.Transform is not { } eye)
            return false;
        // Buildings face backwards.
        Vector3 middle = flag.Position - flag.Right * HALF_LENGTH - Vector3.UnitY * HALF_HEIGHT, view = Vector3.Normalize(eye.Forward with { Y = 0 });
        units.GetUnitsNear((middle + view * (REACH / 2)) with { Y = 0 }, REACH / 2 + HALF_LENGTH, s_Near);
        foreach (Unit unit in s_Near)
        {
            if (unit == m_Headquarters || unit.GetHealth().IsDead() || unit.IsInVehicle() || IsIdleBuilding(unit))
                continue;
            float half = unit.GetDrawHeight() / 2, margin = half * SHARE_IN_SIGHT;
            float beside = unit is BuildingUnit building ? building.GetDimensions().X / 2 + AROUND : margin;
            Vector3 sight = unit.GetDrawnPosition() + Vector3.UnitY * half - eye.Position;
            float nearer = Vector3.Dot(middle - eye.Position, eye.Forward) / Vector3.Dot(sight, eye.Forward);
            Vector3 way = eye.Position + sight * nearer - middle;
            if (nearer < 1 && MathF.Abs(Vector3.Dot(way, eye.Right)) < HALF_LENGTH + beside
                && MathF.Abs(Vector3.Dot(way, eye.Up)) < HALF_HEIGHT + margin)
                return true;
        }

        return false;
    }

    private static bool IsIdleBuilding(Unit unit) => unit is BuildingUnit { IsEmbattled: false } && unit.GetTarget() == null;
}

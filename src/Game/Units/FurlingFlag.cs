namespace Ironvale.Game;

/// <summary>The flag of a headquarters, which is furled around its mast as long as there is a fight behind it.</summary>
public sealed class FurlingFlag : Behaviour
{
    public const string JOINT = "bn_flag01";

    /// <summary>Half of the flag's size, and the metres along the view between it and what it hides on the ground.</summary>
    private const float HALF_LENGTH = 1.4f, HALF_HEIGHT = .9f, REACH = 11;

    private const float SECONDS_BETWEEN_LOOKS = .2f;

    /// <summary>Seconds in which it is furled, and for which it stays so: those who fall there are still worth seeing, and others will follow.</summary>
    private const float FURLING = .35f, STAYING = 5;

    /// <summary>Factors of its size.</summary>
    private static readonly Vector3 s_Furled = new(.13f, 1, .8f);

    private static readonly List<Unit> s_Near = [];

    private BuildingUnit? m_Headquarters;
    private Transform? m_Flag;
    private double m_NextLook, m_End;
    private float m_Share;

    public void InitializeMSG(Unit unit)
    {
        m_Headquarters = unit as BuildingUnit;
        m_Flag = Core.Util.FindInTransformChildren(unit.GetTransform(), JOINT);
        Enabled = m_Headquarters != null && m_Flag != null && !Host.Options.Headless;
    }

    protected override void EachFrame()
    {
        if (!m_Flag.Exists())
            return;
        if (Time.Now >= m_NextLook)
        {
            m_NextLook = Time.Now + SECONDS_BETWEEN_LOOKS;
            if (HidesFight(m_Flag))
                m_End = Time.Now + STAYING;
        }

        float share = Maths.MoveTowards(m_Share, Time.Now < m_End ? 1 : 0, Time.Step / FURLING);
        if (share == m_Share)
            return;
        m_Share = share;
        m_Flag.LocalScale = Vector3.Lerp(Vector3.One, s_Furled, Maths.Smooth(0, 1, share));
    }

    private bool HidesFight(Transform flag)
    {
        if (UnitManager.Get() is not { } units || BraskUtil.GetMainCamera()?.Transform is not { } eye)
            return false;
        // Buildings face backwards.
        Vector3 middle = flag.Position - flag.Right * HALF_LENGTH - Vector3.UnitY * HALF_HEIGHT, view = Vector3.Normalize(eye.Forward with { Y = 0 });
        units.GetUnitsNear((middle + view * (REACH / 2)) with { Y = 0 }, REACH / 2 + HALF_LENGTH, s_Near);
        foreach (Unit unit in s_Near)
        {
            if (Fights(unit) && IsBehind(unit, middle, eye))
                return true;
        }

        return false;
    }

    private bool Fights(Unit unit) =>
        unit != m_Headquarters && !unit.GetHealth().IsDead() && !unit.IsInVehicle() && unit is not BuildingUnit { IsEmbattled: false };

    /// <summary>Whether the flag would cover a part of the unit.</summary>
    private static bool IsBehind(Unit unit, Vector3 flag, Transform eye)
    {
        float width = unit is BuildingUnit building ? building.GetDimensions().X : unit.GetDrawWidth(), height = unit.GetDrawHeight();
        Vector3 sight = unit.GetDrawnPosition() + Vector3.UnitY * (height / 2) - eye.Position;
        float nearer = Vector3.Dot(flag - eye.Position, eye.Forward) / Vector3.Dot(sight, eye.Forward);
        Vector3 way = eye.Position + sight * nearer - flag;
        return nearer < 1 && MathF.Abs(Vector3.Dot(way, eye.Right)) < HALF_LENGTH + width / 2 && MathF.Abs(Vector3.Dot(way, eye.Up)) < HALF_HEIGHT + height / 2;
    }
}

namespace Ironvale.Game;

/// <summary>Lets the barrel of the gun that owns the effect hang down, and twitch now and then. Only what is drawn turns: its aim and muzzle stay.</summary>
public sealed class FXDroop : FXInterface, IFXUpdate
{
    private const string BARREL = "bn_barrel01", TURRET = "bn_turret01";

    /// <summary>Seconds from one twitch to the next.</summary>
    private const float PAUSE = 1.1f;

    /// <summary>Radians.</summary>
    private const float TWITCH = .22f;

    public float m_Degrees = 16;

    private FigureSpring m_Fall = new(6, swing: 11);
    private BuildingUnit? m_Gun;
    private bool m_IsHeld;
    private double m_NextTwitch;

    private bool IsLevel => !m_Gun.Exists() || m_Gun.GetHealth().IsDead() || !m_IsHeld && m_Fall.Place == Vector3.Zero;

    public override bool KeepAlive() => !IsLevel;

    public void OnUpdate()
    {
        if (IsLevel || m_Gun!.Model is not { } model || FindJoint(model) is not (>= 0 and var joint))
            return;
        if (m_IsHeld && Time.Now >= m_NextTwitch)
        {
            m_NextTwitch = Time.Now + PAUSE;
            m_Fall.Push(Vector3.UnitX * -TWITCH);
        }

        m_Fall.Update(m_IsHeld ? Vector3.UnitX * float.DegreesToRadians(m_Degrees) : Vector3.Zero);
        Vector3 axis = Vector3.Normalize(Vector3.Cross(model.Joints[joint].Forward, -Vector3.UnitY));
        model.TurnJoint(joint, Quaternion.CreateFromAxisAngle(axis, m_Fall.Place.X));
    }

    protected override void OnPlay(EngineObject? owner)
    {
        m_Gun = Host.Options.Headless ? null : owner as BuildingUnit;
        m_IsHeld = true;
        m_NextTwitch = Time.Now + PAUSE;
    }

    protected override void OnStop(bool kill) => m_IsHeld = false;

    /// <summary>Damage changes the model and its joints.</summary>
    private static int FindJoint(SkinnedRenderer model)
    {
        int turret = -1;
        for (int i = 0; i < model.Joints.Count; i++)
        {
            string name = model.Joints[i].Object.Name;
            if (name == BARREL)
                return i;
            if (name == TURRET)
                turret = i;
        }

        return turret;
    }
}

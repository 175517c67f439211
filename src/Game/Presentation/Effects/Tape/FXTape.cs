namespace Ironvale.Game;

/// <summary>Ties up the building that owns the effect: tape is quickly wound around its walls, and falls off when the effect ends.</summary>
public sealed class FXTape : FXInterface, IFXUpdate
{
    /// <summary>Seconds until the tape is wound, and until nothing is left of what has fallen.</summary>
    private const float WIND = .45f, FALL = .95f;

    private static readonly int s_Age = Shader.Property("_Age");

    private MeshRenderer m_Tape = null!;
    private MeshFilter m_Shape = null!;
    private BuildingUnit? m_Building;
    private BuildingDamageEffects? m_Damage;
    private double m_Start, m_End;

    public override void OnInitialize()
    {
        m_Tape = Get<MeshRenderer>()!;
        m_Shape = Get<MeshFilter>()!;
    }

    private bool IsGone => !m_Building.Exists() || Time.Now > m_End + FALL;

    public override bool KeepAlive() => !IsGone;

    public void OnUpdate()
    {
        if (IsGone)
        {
            m_Tape.Enabled = false;
            return;
        }

        if (m_Building!.GetHealth().IsDead())
            Loosen();
        if (Time.Now < m_End && m_Building.Model is { Model: { } shown } walls)
            Lie(walls, TapeMesh.Of(shown, m_Damage?.GetIntactModel() ?? shown));
        float wound = (float)(Time.Now - m_Start) / WIND, fallen = (float)(Time.Now - m_End);
        m_Tape.Material?.SetVector(s_Age, new Vector4(MathF.Min(wound, 1), MathF.Max(fallen, 0), 0, 0));
    }

    protected override void OnPlay(EngineObject? owner)
    {
        m_Building = Host.Options.Headless ? null : owner as BuildingUnit;
        m_Damage = m_Building?.Get<BuildingDamageEffects>();
        m_Shape.Shared = null;
        m_Start = Time.Now;
        m_End = double.PositiveInfinity;
        OnUpdate();
    }

    protected override void OnStop(bool kill)
    {
        Loosen();
        m_Tape.Enabled = !kill && !IsGone;
    }

    private void Loosen() => m_End = Math.Min(m_End, Time.Now);

    /// <summary>Each hit jolts the building, which would swallow the tape or leave it behind.</summary>
    /// <param name="shape">Null as long as it isn't known.</param>
    private void Lie(SkinnedRenderer walls, Mesh? shape)
    {
        if (m_Shape.Shared == null)
            m_Start = Time.Now;
        m_Shape.Shared = shape ?? m_Shape.Shared;
        (Transform.Position, Transform.Rotation) = (walls.Transform.Position + walls.DrawShift, walls.Transform.Rotation);
        Transform.LocalScale = new Vector3(walls.DrawScale);
    }
}

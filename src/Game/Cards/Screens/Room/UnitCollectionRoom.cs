using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>A stage far from the world on which the unit room presents a model, scaled to fit.</summary>
public sealed class UnitCollectionRoom : Behaviour
{
    private const float ENTRANCE_SECONDS = .3f, HOVER_SHARE = .8f, HOVER_HEIGHT = .3f, HOVER_SWAY = .05f, HOVER_SPEED = 1.8f;

    /// <summary>How far a person's weapon or luggage may reach beyond the space, as a multiple of it.</summary>
    private const float REACH = 1.35f;

    private const float JUMP_SECONDS = .62f, JUMP_HEIGHT = .14f, SQUASH = .12f, JUMP_TURN = 16;

    private Transform? m_Holder;
    private float m_Scale;
    private float m_Lift;
    private bool m_Hovers;
    private float m_Age;
    private float m_JumpAge = JUMP_SECONDS;

    [Authored] public Transform? SpawnLocator { get; private set; }
    [Authored] public Camera? Camera { get; private set; }
    [Authored] public LightingProfile Lighting { get; private set; }

    /// <summary>Covers the stage under boats.</summary>
    [Authored] public SceneObject? Water { get; private set; }

    /// <summary>The largest width and height of a model, in metres. People are as tall as that, whatever they hold.</summary>
    [Authored] public Vector2 Space { get; private set; }

    /// <summary>The model's scale while it appears.</summary>
    [Authored] public Curve? Entrance { get; private set; }

    /// <returns>The object that holds the model; destroy it to clear the stage.</returns>
    public SceneObject Present(Template prefab, SquadData card)
    {
        m_Holder = World.Create(card.m_Name, SpawnLocator).Transform;
        SkinnedRenderer model = World.Copy(prefab, m_Holder).Get<SkinnedRenderer>()!;
        Bounds bounds = model.Model!.Whole.Bounds;
        bool isBoat = card is SoldierData { m_DeployElement: MovementElement.Sea } && card is not SoldierData { m_Class: SoldierClass.Troop };
        Water!.Active = isBoat;
        m_Hovers = card is SpellData;

        float floor = m_Hovers ? bounds.Min.Y : 0;
        Vector2 space = Space * (m_Hovers ? HOVER_SHARE : 1);
        m_Scale = MathF.Min(space.Y / (bounds.Max.Y - floor), space.X / MathF.Max(bounds.Size.X, bounds.Size.Z));
        int head = model.Joints.ToList().FindIndex(static joint => joint.Name == FigureHead.JOINT);
        if (head >= 0)
            m_Scale = MathF.Min(space.Y / (model.GetPartBounds(head).Max.Y - m_Holder.Position.Y), m_Scale * REACH);
        m_Lift = m_Hovers ? HOVER_HEIGHT - (floor * m_Scale) : 0;
        m_Age = 0;
        m_JumpAge = JUMP_SECONDS;
        Pose();
        return m_Holder.Object;
    }

    /// <summary>The model jumps and swings to both sides, with its face to the viewer.</summary>
    public void Jump() => m_JumpAge = 0;

    protected override void EachFrame()
    {
        m_Age += Time.RealStep;
        m_JumpAge = MathF.Min(m_JumpAge + Time.RealStep, JUMP_SECONDS);
        if (m_Holder.Exists())
            Pose();
    }

    private void Pose()
    {
        float jump = m_JumpAge / JUMP_SECONDS, flight = 4 * jump * (1 - jump);

        // Stretched at its fastest, at the start and the end.
        float stretch = SQUASH * MathF.Abs(MathF.Sin(jump * MathF.Tau));
        float scale = m_Scale * Entrance!.Evaluate(MathF.Min(m_Age / ENTRANCE_SECONDS, 1));
        m_Holder!.LocalScale = new Vector3(1 - (stretch / 2), 1 + stretch, 1 - (stretch / 2)) * scale;
        m_Holder.LocalPosition = Vector3.UnitY * (m_Lift + (flight * JUMP_HEIGHT) + (m_Hovers ? MathF.Sin(m_Age * HOVER_SPEED) * HOVER_SWAY : 0));
        m_Holder.LocalRotation = Maths.Euler(0, MathF.Sin(jump * MathF.Tau) * JUMP_TURN, 0);
    }
}

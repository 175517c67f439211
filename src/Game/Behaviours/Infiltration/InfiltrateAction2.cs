namespace Ironvale.Game;

/// <summary>The entrance of a unit that cannot be targeted: it puts on the model of another card. See <see cref="InfiltratePassive2"/>.</summary>
public class InfiltrateAction2 : AnimatorAction2, IUnitDependency
{
    /// <summary>The choice is only a look, so it must not use up the battle's random numbers.</summary>
    private static readonly Rng s_Rng = new(Environment.TickCount);

    /// <summary>Shared by all infiltrators, because it is chosen before the battle, when models are loaded.</summary>
    private static string s_DisguiseName = "";

    /// <summary>Card names without a level.</summary>
    [Authored] private string[] m_DisguiseOptions = [];
    private bool m_IsDone;

    public override Priority ActionPriority => Priority.Intro;

    public override bool AllowInterrupts => false;

    private static int DisguiseID => CardNames.NameLevelToID(s_DisguiseName, 1);

    public int[] GetDependencies()
    {
        s_DisguiseName = m_DisguiseOptions[s_Rng.Int(0, m_DisguiseOptions.Length)];
        return [DisguiseID];
    }

    public override bool IsActionDone() => m_IsDone;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        m_Unit.GetTargetable().SetTargetable(false);
        SetAllowed(false);
        Request();
    }

    protected override void OnAnimatorEvent(int eventCount, int totalEvents)
    {
        if (m_Unit.GetPassive<InfiltratePassive2>() is not { } passive)
        {
            Log.Error("Error! Units with InfiltrateAction must also have InfiltratePassive in their process list!");
            m_Unit.GetTargetable().SetTargetable(true);
        }
        else if (UnitLoader.Get()?.GetModelPrefab(DisguiseID)?.Root.GetBelow<Animator>(inactive: true) != null)
        {
            passive.SetDisguiseAnimator(PutOnDisguise());
        }
        else
        {
            passive.Reveal();
        }

        m_IsDone = true;
        EndAction();
    }

    /// <summary>A unit whose entrance is cut short has no disguise to lose, and would stay untargetable without ever attacking.</summary>
    protected override void OnEnd()
    {
        if (!m_IsDone)
            m_Unit.GetPassive<InfiltratePassive2>()?.Reveal();
        m_IsDone = true;
    }

    private Animator PutOnDisguise()
    {
        SceneObject disguise = World.Copy(UnitLoader.Get()!.GetModelPrefab(DisguiseID)!, m_Transform.Position, m_Transform.Rotation, m_Transform);
        disguise.Add<ShadowCaster>();
        m_Unit.Get<FigureLook>()?.PutOn(disguise);
        Animator animator = disguise.GetBelow<Animator>()!;
        animator.Set(IDLE_HASH);
        return animator;
    }
}

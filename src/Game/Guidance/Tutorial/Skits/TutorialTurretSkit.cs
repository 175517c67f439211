/*
 * Plays a timed scene between troopers and the player's own turret. WhenCreated starts loading the
 * trooper model, finds the turret, and moves the stage and the camera to it. EachFrame polls the
 * bundle until the model is there, and Initialize then activates the stage and fills the locators
 * with troopers. From then on m_Timer runs, and each action is performed in the frame whose time
 * window contains it.
 */
namespace Ironvale.Game;

/// <summary>The first attack on the player's base: troopers call on the new turret, which answers.</summary>
public sealed class TutorialTurretSkit : Behaviour
{
    private const string TURRET = "BDef_MGTurret", TURRET_JOINT = "bn_turret01";
    private const string TROOPER_BUNDLE = "soldier/troop_skarntrooper", TROOPER_MODEL = "Troop_SkarnTrooper_Model01";
    private const float TURN_SPEED = 270, PAN_SPEED = 3, ZOOM = 50;

    [Authored] private Actor[] m_TrooperLocators = [];
    [Authored] private TurretAction[] m_TurretActions = [];

    /// <summary>Is moved to the turret, wherever the player has built it, and activated once the troopers have loaded.</summary>
    [Authored] private SceneObject m_Stage = null!;

    private BundleAssetHandle<Template> m_Bundle = null!;
    private BuildingUnitPlayerBase? m_Turret;
    private JointLookAtBehaviour? m_Gun;
    private float m_Timer;
    private bool m_Initialized;

    protected override void WhenCreated()
    {
        m_Bundle = BraskABM.Instance.LoadAssetAsync<Template>(TROOPER_BUNDLE, TROOPER_MODEL);
        List<PlayerBuilding> buildings = PlayerData.GetPlayerBaseData().GetBuildings();
        // Takes the first building of that name. Without one the camera and the stage stay where
        // they are, but the troopers still load and play their actions.
        m_Turret = buildings.Find(static building => building.GetData().m_Name == TURRET)?.GetUnit();
        if (m_Turret != null)
        {
            // Turrets at home have nothing to aim at otherwise.
            m_Gun = m_Turret.Transform.FindDeep(TURRET_JOINT)?.Object.Add<JointLookAtBehaviour>();
            if (m_Gun != null)
            {
                m_Gun.m_Speed = TURN_SPEED;
                m_Gun.m_Pitch = 0;
                m_Gun.m_Roll = 0;
            }
            m_Stage.Transform.Position = m_Turret.Transform.Position;
            TopDownCameraManager.Pan(m_Turret.Transform.Position, PAN_SPEED);
            TopDownCameraManager.ZoomTo(ZOOM);
        }

        PlayerBaseMoveManager.Instance?.ClearBuildingSelection();
        foreach (PlayerBuilding building in buildings)
            building.GetUnit()?.HandleTutorialTurretSkit();
    }

    protected override void WhenDestroyed() => TopDownCameraManager.ReleaseZoom();

    protected override void EachFrame()
    {
        if (!m_Initialized && m_Bundle.GetAsset() is { } model)
            Initialize(model);
        // The timer stays at 0 until the model has loaded, so a slow load delays the actions
        // instead of skipping them.
        if (!m_Initialized)
            return;
        foreach (Actor actor in m_TrooperLocators)
        {
            foreach (Action action in actor.m_Actions.Where(IsDue))
                actor.m_Animator?.Set(action.m_AnimatorState);
        }

        foreach (TurretAction action in m_TurretActions.Where(IsDue))
            Perform(action);
        // Advances only after both loops, so that troopers and turret are tested against the same
        // window.
        m_Timer += Time.Step;
    }

    /// <summary>
    /// The window excludes its start and includes its end, so neighbouring frames never share an
    /// action. With the timer at 1 and a step of 0.5, an action at 1.5 is due now and not in the
    /// next frame, which starts at 1.5. An action at 0 would never be due.
    /// </summary>
    private bool IsDue(Action action) => action.m_Time > m_Timer && action.m_Time <= m_Timer + Time.Step;

    private void Initialize(Template model)
    {
        m_Initialized = true;
        m_Stage.Active = true;
        foreach (Actor actor in m_TrooperLocators)
        {
            SceneObject trooper = World.Copy(model);
            trooper.Add<ShadowCaster>();
            Util.AssignParent(trooper.Transform, actor.m_Locator);
            actor.m_Animator = trooper.GetBelow<Animator>(inactive: true);
            actor.m_Animator?.Set("Intro");
        }
    }

    private void Perform(TurretAction action)
    {
        // The turret is looked up only once, so it is checked again before each action.
        if (!m_Turret.Exists())
            return;
        if (action.m_AnimatorState.Length > 0)
            m_Turret.Object.GetBelow<Animator>()?.Set(action.m_AnimatorState);
        // An action without a target leaves the gun's aim as it was, so it can trigger an
        // animation alone.
        if (action.m_Target != null)
            m_Gun?.LookAtTarget(action.m_Target);
    }

    public sealed class Actor
    {
        public Transform m_Locator = null!;
        public Action[] m_Actions = [];
        [RunTime] public Animator? m_Animator;
    }

    public class Action
    {
        /// <summary>Seconds after the troopers have appeared; above 0.</summary>
        public float m_Time;

        /// <summary>The name of a trigger.</summary>
        public string m_AnimatorState = "";
    }

    public sealed class TurretAction : Action
    {
        public Transform? m_Target;
    }
}

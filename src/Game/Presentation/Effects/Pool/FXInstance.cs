namespace Ironvale.Game.Core;

/// <summary>One effect in the world. The pool owns it: keep it only to move or stop it.</summary>
public sealed class FXInstance
{
    private static readonly FXInterface.ExecutionOrder[] s_Orders = Enum.GetValues<FXInterface.ExecutionOrder>();

    private readonly List<FXInterface> m_Interfaces = [];
    private List<IFXUpdate> m_Updates = [];
    private Transform m_Transform = null!;
    private List<ParticleSystem> m_Particles = [];
    private List<TrailRenderer> m_Trails = [];

    /// <summary>Lines, and meshes when no animator looks after them.</summary>
    private List<Renderer> m_Shapes = [];
    private bool m_Active;
    private bool m_TryingToStop;

    public Transform GetTransform() => m_Transform;

    /// <summary>It still exists; what hangs on a thing goes with it.</summary>
    public bool IsValid() => m_Transform.Exists();

    public bool RequiresUpdate() => m_Updates.Count > 0;

    /// <summary>The first component of a kind.</summary>
    public T? GetFXInterface<T>()
        where T : class => m_Interfaces.OfType<T>().FirstOrDefault();

    public override string ToString() => IsValid() ? m_Transform.Name : "InvalidFXInstance";

    /// <summary>Shown, or fading away. One that has faded may be used for something else.</summary>
    public bool IsActive()
    {
        if (!m_Active || !m_TryingToStop)
            return m_Active;
        foreach (ParticleSystem particles in m_Particles)
        {
            if (particles.Exists() && particles.Alive)
                return true;
        }

        foreach (FXInterface part in m_Interfaces)
        {
            if (part.Exists() && part.KeepAlive())
                return true;
        }

        return m_Active = false;
    }

    /// <param name="kill">False lets it fade.</param>
    public void Stop(bool kill)
    {
        if (kill)
            m_Active = false;
        else
            m_TryingToStop = true;
        Each(m_Particles, "Particle system", particles =>
        {
            particles.Stop(children: false);
            if (kill)
                particles.Clear(children: false);
        });
        Each(m_Trails, "Trail", static trail => trail.Emitting = false);
        Each(m_Shapes, "Mesh", static shape => shape.Enabled = false);
        Each(m_Interfaces, "FXInterface", part => part.Stop(kill));
        if (kill && IsValid())
            m_Transform.Object.Active = false;
    }

    /// <summary>Leaves the effect behind where it is, and lets it fade after some seconds.</summary>
    public void Release(float seconds)
    {
        m_Transform.SetParent(FXManager.Get().Transform);
        FXManager.SetDuration(this, seconds, killOnEnd: false);
    }

    internal void Initialize(Template prefab, Vector3 position, Quaternion rotation, bool autoLifetime, EngineObject? owner)
    {
        SceneObject made = World.Copy(prefab, position, rotation);
        m_Transform = made.Transform;
        m_Particles = made.GetAllBelow<ParticleSystem>();
        m_Trails = made.GetAllBelow<TrailRenderer>();
        m_Interfaces.Clear();
        made.CollectBelow(m_Interfaces, inactive: true);
        List<Animator> animators = made.GetAllBelow<Animator>(inactive: true);
        m_Interfaces.AddRange(animators.Select(static animator => animator.Object.Add<FXAnimatorController>()));
        m_Shapes = [.. made.GetAllBelow<LineRenderer>()];
        if (animators.Count == 0)
            m_Shapes.AddRange(made.GetAllBelow<PooledRenderer>());
        m_Updates = [.. m_Interfaces.OfType<IFXUpdate>()];
        InOrder(static part => part.OnInitialize());
        InOrder(part => part.Play(owner));
        m_Active = true;
        m_TryingToStop = autoLifetime;
    }

    /// <summary>Plays it once more.</summary>
    internal void Start(bool autoLifetime, EngineObject? owner)
    {
        m_Active = true;
        m_TryingToStop = autoLifetime;
        // It may still follow what the last user tied it to.
        m_Transform.Object.Get<AttachHack>()?.SetParent(null);
        m_Transform.SetParent(null);
        m_Transform.Object.Active = true;
        Each(m_Particles, "Particle system", static particles => particles.Play(children: false));
        Each(m_Trails, "Trail", static trail =>
        {
            trail.Clear();
            trail.Emitting = true;
        });
        Each(m_Shapes, "Mesh", static shape => shape.Enabled = true);
        InOrder(static part => part.OnReset());
        InOrder(part => part.Play(owner));
    }

    internal void AssignParent(Transform parent)
    {
        m_Transform.SetParent(parent);
        if (parent.Object.Layer != 0)
            m_Transform.Object.SetLayer(parent.Object.Layer);
    }

    internal void Update()
    {
        foreach (IFXUpdate part in m_Updates)
        {
            if ((part as Component).Exists())
                part.OnUpdate();
        }
    }

    private void InOrder(Action<FXInterface> call)
    {
        foreach (FXInterface.ExecutionOrder order in s_Orders)
        {
            Each(m_Interfaces, "FXInterface", part =>
            {
                if (part.FXOrder == order)
                    call(part);
            });
        }
    }

    private void Each<T>(List<T> parts, string kind, Action<T> call)
        where T : Component
    {
        foreach (T part in parts)
        {
            if (part.Exists())
                call(part);
            else if (!FXManager.IsGameStateChanging())
                Log.Warning($"{this} {kind} was destroyed, why?");
        }
    }
}

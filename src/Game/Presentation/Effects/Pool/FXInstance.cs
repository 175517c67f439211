namespace Ironvale.Game.Core;

/// <summary>One instance of an effect. The pool owns it; keep a reference only to move or stop it.</summary>
public sealed class FXInstance
{
    private static readonly FXInterface.ExecutionOrder[] s_Orders = Enum.GetValues<FXInterface.ExecutionOrder>();

    private readonly List<FXInterface> m_Interfaces = [];
    private List<IFXUpdate> m_Updates = [];
    private Transform m_Transform = null!;
    private List<ParticleSystem> m_Particles = [];
    private List<TrailRenderer> m_Trails = [];
    private List<Renderer> m_Renderers = [];

    /// <summary>Line renderers, plus mesh renderers if no animator controls them.</summary>
    private List<Renderer> m_Shapes = [];
    private Vector3 m_Scale;
    private bool m_Active;
    private bool m_TryingToStop;
    private Transform? m_Joint;

    public Transform GetTransform() => m_Transform;

    /// <summary>False once destroyed, which also happens when its parent is destroyed.</summary>
    public bool IsValid() => m_Transform.Exists();

    public bool RequiresUpdate() => m_Updates.Count > 0;

    /// <summary>Returns the first component of a type.</summary>
    public T? GetFXInterface<T>()
        where T : class => m_Interfaces.OfType<T>().FirstOrDefault();

    public override string ToString() => IsValid() ? m_Transform.Name : "InvalidFXInstance";

    /// <summary>True while playing or fading out; afterwards the instance may be reused.</summary>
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

    /// <param name="kill">False lets it fade out.</param>
    public void Stop(bool kill)
    {
        if (kill)
            m_Active = false;
        else
            m_TryingToStop = true;
        Each(m_Particles, "Particle system", kill, static (particles, kill) =>
        {
            particles.Stop(children: false);
            if (kill)
                particles.Clear(children: false);
        });
        Each(m_Trails, "Trail", static trail => trail.Emitting = false);
        Each(m_Shapes, "Mesh", static shape => shape.Enabled = false);
        Each(m_Interfaces, "FXInterface", kill, static (part, kill) => part.Stop(kill));
        if (kill && IsValid())
            m_Transform.Object.Active = false;
    }

    /// <summary>Leaves the effect behind where it is, and lets it fade after some seconds. Its ribbons fade at once, and its meshes are gone.</summary>
    public void Release(float seconds)
    {
        Each(m_Trails, "Trail", static trail => trail.Emitting = false);
        Each(m_Shapes, "Mesh", static shape => shape.Enabled = false);
        m_Joint = null;
        m_Transform.SetParent(FXManager.Get().Transform);
        FXManager.SetDuration(this, seconds, killOnEnd: false);
    }

    internal void Initialize(Template prefab, Vector3 position, Quaternion rotation, bool autoLifetime, EngineObject? owner)
    {
        SceneObject made = World.Copy(prefab, position, rotation);
        m_Transform = made.Transform;
        m_Scale = m_Transform.LocalScale;
        m_Particles = made.GetAllBelow<ParticleSystem>();
        m_Trails = made.GetAllBelow<TrailRenderer>();
        Each(m_Trails, "Trail", static trail => trail.Restart());
        m_Renderers = made.GetAllBelow<Renderer>(inactive: true);
        m_Interfaces.Clear();
        made.CollectBelow(m_Interfaces, inactive: true);
        List<Animator> animators = made.GetAllBelow<Animator>(inactive: true);
        m_Interfaces.AddRange(animators.Select(static animator => animator.Object.Add<FXAnimatorController>()));
        m_Shapes = [.. made.GetAllBelow<LineRenderer>()];
        if (animators.Count == 0)
            m_Shapes.AddRange(made.GetAllBelow<PooledRenderer>());
        m_Updates = [.. m_Interfaces.OfType<IFXUpdate>()];
        InOrder(static part => part.OnInitialize());
        InOrder(owner, static (part, owner) => part.Play(owner));
        m_Active = true;
        m_TryingToStop = autoLifetime;
    }

    /// <summary>Restarts the effect.</summary>
    internal void Start(bool autoLifetime, EngineObject? owner)
    {
        m_Active = true;
        m_TryingToStop = autoLifetime;
        m_Joint = null;
        // It may still be attached to the previous user's object.
        m_Transform.Object.Get<AttachHack>()?.SetParent(null);
        m_Transform.SetParent(FXManager.Get().Transform);
        m_Transform.LocalScale = m_Scale;
        m_Transform.Object.Active = true;
        Each(m_Particles, "Particle system", static particles =>
        {
            // A hidden system never advances, so it would keep the instance busy for ever. It starts when it is shown.
            if (particles.IsRunning)
                particles.Play(children: false);
        });
        Each(m_Trails, "Trail", static trail => trail.Restart());
        Each(m_Shapes, "Mesh", static shape =>
        {
            // They may have faded with a unit that died.
            shape.ShareMaterials();
            shape.Enabled = true;
        });

        // It may have been hidden together with the previous user's object.
        Each(m_Renderers, "Renderer", static renderer => renderer.IsHidden = false);
        InOrder(static part => part.OnReset());
        InOrder(owner, static (part, owner) => part.Play(owner));
    }

    internal void AssignParent(Transform parent)
    {
        m_Transform.SetParent(parent);
        if (parent.Object.Layer != 0)
            m_Transform.Object.SetLayer(parent.Object.Layer);
    }

    internal void AssignJoint(Transform joint) => m_Joint = joint;

    /// <summary>Stays where its joint is drawn, which moves even while the figure stands still.</summary>
    /// <returns>False when there is nothing more to follow.</returns>
    internal bool FollowJoint()
    {
        if (!m_Joint.Exists() || !IsValid() || !IsActive())
            return false;
        m_Transform.Position = m_Joint.Position + FigureLook.GetShift(m_Joint);
        return true;
    }

    internal void Update()
    {
        foreach (IFXUpdate part in m_Updates)
        {
            if ((part as Component).Exists())
                part.OnUpdate();
        }
    }

    private void InOrder(Action<FXInterface> call) => InOrder(call, static (part, call) => call(part));

    private void InOrder<TArgument>(TArgument argument, Action<FXInterface, TArgument> call)
    {
        foreach (FXInterface.ExecutionOrder order in s_Orders)
        {
            Each(m_Interfaces, "FXInterface", (order, argument, call), static (part, step) =>
            {
                if (part.FXOrder == step.order)
                    step.call(part, step.argument);
            });
        }
    }

    private void Each<T>(List<T> parts, string kind, Action<T> call)
        where T : Component => Each(parts, kind, call, static (part, call) => call(part));

    /// <summary>The argument spares the callers a closure: effects start and stop many times a frame.</summary>
    private void Each<T, TArgument>(List<T> parts, string kind, TArgument argument, Action<T, TArgument> call)
        where T : Component
    {
        foreach (T part in parts)
        {
            if (part.Exists())
                call(part, argument);
            else if (!FXManager.IsGameStateChanging())
                Log.Warning($"{this} {kind} was destroyed, why?");
        }
    }
}

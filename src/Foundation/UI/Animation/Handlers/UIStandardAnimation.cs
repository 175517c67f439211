/*
 * Loads one animation asset by name and shares it among the handlers it adds at the start. Each
 * frame waits for the load, assigns the asset once, and then passes requested changes to Apply.
 * Subclasses set AnimationActive and StateChanges, and a request made before the load is done
 * stays pending until then.
 */
namespace Ironvale.Game;

/// <summary>
/// Adds handlers of one type to all images under its object and plays them on request, once their animation asset has loaded.
/// </summary>
public abstract class UIStandardAnimation<THandler, TAnimation> : Behaviour
    where THandler : UICustomAnimationHandler<TAnimation, Transform>, new()
    where TAnimation : UICustomAnimation
{
    private BundleAssetHandle<TAnimation>? m_AnimationLoader;
    private bool m_AnimationsInitialized;

    protected List<THandler> Handlers { get; } = [];

    protected bool AnimationActive { get; set; }

    protected bool StateChanges { get; set; }

    protected abstract string AnimationName { get; }

    protected abstract bool IsLooping { get; }

    protected virtual IEnumerable<Graphic> FindTargets() => Object.GetAllBelow<Image>();

    /// <summary>Called when the requested state has changed.</summary>
    protected abstract void Apply(THandler handler);

    protected override void WhenStarted()
    {
        m_AnimationLoader = BraskABM.Instance.LoadAssetAsyncFromCatalog<TAnimation>(AnimationName);
        // Targets are collected once, so graphics added under the object later get no handler.
        foreach (Graphic target in FindTargets())
        {
            var handler = target.Object.Add<THandler>();
            handler.SetTarget(target.Transform);
            handler.SetLooping(IsLooping);
            Handlers.Add(handler);
        }
    }

    protected override void EachFrame()
    {
        if (m_AnimationLoader?.IsDone() != true)
            return;
        if (!m_AnimationsInitialized)
        {
            // SetAnimation ends whatever a handler is playing, so the assignment must happen once
            // and not in every frame.
            m_AnimationsInitialized = true;
            Handlers.ForEach(handler => handler.SetAnimation(m_AnimationLoader.GetAsset()));
        }

        if (!StateChanges)
            return;
        // Cleared before the handlers run, so a change requested from within Apply survives to the
        // next frame.
        StateChanges = false;
        Handlers.ForEach(Apply);
    }

    protected override void WhenDestroyed() => m_AnimationLoader?.Unload();
}

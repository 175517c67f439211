using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>
/// The targeting feedback of a spell card. Spells share a gesture asset; its state belongs to the one card that is selected.
/// </summary>
public class BaseSpellGesture : DataAsset
{
    /// <summary>Runs just before the cast, and before <see cref="OnDragEnded"/>.</summary>
    public virtual void OnUse(Vector3 worldPos, BaseSpell spell, APBasePanel panel)
    {
    }

    /// <summary>Runs on selection and on deselection.</summary>
    public virtual void OnSelected(BaseSpell spell, APBasePanel panel)
    {
    }

    public virtual void OnDragStarted(Vector3 worldPos, BaseSpell spell, APBasePanel panel)
    {
    }

    public virtual void OnDragging(Vector3 worldPos, BaseSpell spell, APBasePanel panel)
    {
    }

    public virtual void OnDragEnded(Vector3 worldPos, BaseSpell spell, APBasePanel panel)
    {
    }

    /// <summary>Runs every frame, whether the card is selected or not.</summary>
    public virtual void OnUpdate(Vector3 worldPos, BaseSpell spell, APBasePanel panel)
    {
    }

    protected static void ShadeDeployZone(bool shown, MovementElement element = MovementElement.Unassigned, bool freeDeploy = false)
    {
        if (shown)
            DeployZoneManager.Get()?.ShadeDeployZone(element, freeDeploy);
        else
            DeployZoneManager.Get()?.HideDeployZones();
    }

    protected static void Recolor(SceneObject indicator, Color color)
    {
        foreach (ParticleSystem particles in indicator.GetAllBelow<ParticleSystem>())
            particles.Recolour(color);
    }
}

namespace Ironvale.Game;

/// <summary>The command spell that every squad has; the HUD binds one to each squad card.</summary>
public sealed class FlareSpell : CommandSpell
{
    /// <summary>Burns where the squads are sent.</summary>
    [Authored] private Template? m_FlarePrefab;

    protected override bool OnBegin()
    {
        if (!base.OnBegin())
            return false;
        FXManager.Spawn(m_FlarePrefab, Transform.Position, Quaternion.Identity, parent: null, autoLifetime: true);
        return true;
    }
}

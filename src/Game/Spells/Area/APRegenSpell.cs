namespace Ironvale.Game;

/// <summary>Makes action points come back faster for a while.</summary>
public sealed class APRegenSpell : TimedSpell
{
    /// <summary>A factor on the base rate.</summary>
    public float m_APRegenChange = 2;
    public float m_Duration = 10;

    /// <summary>Announces it in the middle of the view, because it has no place of its own.</summary>
    [Authored] private Template? m_ViewFXPrefab;

    protected override float Duration => m_Duration;

    public void TuneDuration(float seconds) => m_Duration = seconds;

    protected override bool OnBegin()
    {
        ActionPoints.Get()?.OverrideAPRegen(m_APRegenChange);
        if (BraskUtil.GetMainCamera() is { } camera)
            FXManager.Spawn(m_ViewFXPrefab, Util.ViewportToGround(new Vector2(.5f), camera), Quaternion.Identity, parent: null, autoLifetime: true);
        return base.OnBegin();
    }

    protected override void OnEnd()
    {
        base.OnEnd();
        ActionPoints.Get()?.StopAPOverride();
    }
}

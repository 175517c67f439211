namespace Ironvale.Game.Developer;

/// <summary>Spawns the selected effect at the clicked position, or fires the selected shot at it.</summary>
internal sealed class EffectPlacer : Behaviour
{
    private static readonly Vector3 s_First = new(5, 0, -11), s_Muzzle = new(5.4f, .7f, -19.2f);

    private readonly List<FXInstance> m_Lasting = [];
    private string m_Chosen = "FX_Explosion";

    /// <summary>Shows it immediately in the centre; the previous effect fades out.</summary>
    public void Choose(string effect)
    {
        m_Lasting.ForEach(static instance => instance.Stop(kill: false));
        m_Lasting.Clear();
        m_Chosen = effect;
        Put(s_First);
    }

    protected override void EachFrame()
    {
        if (Pointer.Down && !Pointer.OverUI && Camera.Main?.ScreenRay(Pointer.Position).AtHeight(0) is { } place)
            Put(place);
    }

    private void Put(Vector3 place)
    {
        Template? chosen = Resources.Find<Template>(m_Chosen);
        if (chosen?.Get<Projectile>() != null)
            Projectile.SpawnGroundTarget(chosen, null, Team.Defender, default, null, s_Muzzle, Util.XZLookRotation(place - s_Muzzle), place);
        else if (StageSet.Show(m_Chosen, place, goesOn: true) is { } instance)
            m_Lasting.Add(instance);
    }
}

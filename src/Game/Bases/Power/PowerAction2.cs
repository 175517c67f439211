using Ironvale.Game.Core;

namespace Ironvale.Game;

/// <summary>
/// The action of a building that needs power and has none: it does nothing. In the base the building just looks switched off, as it would
/// in a battle.
/// </summary>
public sealed class PowerAction2 : Action2
{
    public const int SERVER_COUNT = 10;

    private readonly PowerServerBehaviour?[] m_Servers = new PowerServerBehaviour?[SERVER_COUNT];
    private readonly PowerBeams m_Beams = new(SERVER_COUNT);

    public override Priority ActionPriority => Priority.Stun;

    public IReadOnlyList<PowerServerBehaviour?> GetServers() => m_Servers;

    public bool HasPower() => Array.Exists(m_Servers, static server => server.Exists());

    public override bool CanDoAction(Unit? target) => !HasPower();

    public override bool IsActionDone() => HasPower();

    public void Power(PowerServerBehaviour server)
    {
        if (m_Servers.Contains(server))
            return;
        int free = Array.FindIndex(m_Servers, static other => !other.Exists());
        if (free >= 0)
            m_Servers[free] = server;
        if (!Modes.InBattle)
            EndAction();
    }

    public void UnPower(PowerServerBehaviour server)
    {
        int index = Array.IndexOf(m_Servers, server);
        if (index >= 0)
            m_Servers[index] = null;
        if (HasPower() || IsActive)
            return;
        if (Modes.InBattle)
            Request();
        else
            BeginAction(target: null);
    }

    /// <summary>Updates the beams to all of this building's power sources.</summary>
    public void ShowBeamFX()
    {
        for (int i = 0; i < SERVER_COUNT; i++)
            m_Beams.Show(i, GetUnit(), m_Servers[i].Exists() ? m_Servers[i] : null, m_Servers[i]?.GetUnit());
    }

    public void HideBeamFX() => m_Beams.Hide();

    /// <summary>In the base, nothing else would start this action for a building that is out of range of all power.</summary>
    protected override void OnInitialize()
    {
        base.OnInitialize();
        if (!Modes.InBattleOrReplay)
            BeginAction(target: null);
    }

    protected override void OnBegin() => EMPAction2.ShowUnpowered(m_Unit);

    protected override void OnEnd() => ShaderAnimationBehaviour.Power(GetUnit().Object);
}

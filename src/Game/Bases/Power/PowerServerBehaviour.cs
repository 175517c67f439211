using System.Diagnostics.CodeAnalysis;
using Ironvale.Game.Core;

namespace Ironvale.Game;

/// <summary>Powers all nearby buildings that need it, until it is destroyed.</summary>
public sealed class PowerServerBehaviour : Behaviour
{
    public const int SERVER_COUNT = 24;

    private readonly PowerAction2?[] m_Clients = new PowerAction2?[SERVER_COUNT];
    private readonly PowerBeams m_Beams = new(SERVER_COUNT);
    private Unit? m_Unit;
    private SceneObject? m_CircleFX;
    private bool m_Quitting;

    /// <summary>In a battle, while a power cut lasts.</summary>
    private bool m_IsOff;

    /// <summary>In metres, from edge to edge.</summary>
    [Authored] private float m_Range = 5;

    /// <summary>Has a radius of one metre.</summary>
    [Authored] private Template? m_CircleFXPrefab;
    [Authored] private Template? m_BeamFXPrefab;

    internal Template BeamFXPrefab => m_BeamFXPrefab ?? throw new InvalidOperationException($"{Name} has no beam");

    /// <summary>Connects the base as it is now. Without this, whatever was moved in this frame is connected in the next.</summary>
    public static void ConnectAll()
    {
        foreach (PlayerBuilding building in PlayerData.GetPlayerBaseData().GetBuildings())
            building.GetUnit()?.Get<PowerServerBehaviour>()?.ConnectBase();
    }

    public void InitializeMSG(Unit unit) => m_Unit = unit;

    public Unit? GetUnit() => m_Unit;

    public void AddClient(PowerAction2 client)
    {
        if (m_Clients.Contains(client))
            return;
        int free = Array.FindIndex(m_Clients, static other => !IsThere(other));
        if (free < 0)
            Log.Error($"{Name} PowerServerBehaviour.AddClient() Cannont register client, list is full");
        else
            m_Clients[free] = client;
    }

    public void RemoveClient(PowerAction2 client)
    {
        int index = Array.IndexOf(m_Clients, client);
        if (index >= 0)
            m_Clients[index] = null;
    }

    /// <summary>Forces its clients to find another source.</summary>
    public void UnPower()
    {
        foreach (PowerAction2? client in m_Clients)
        {
            if (IsThere(client))
                client.UnPower(this);
        }
    }

    public void DeathMSG() => UnPower();

    /// <summary>Shows its range and the buildings it powers.</summary>
    public void ShowCircleFX()
    {
        if (m_Unit is not { } unit)
            return;
        if (m_CircleFX == null && m_CircleFXPrefab != null)
        {
            m_CircleFX = World.Copy(m_CircleFXPrefab, unit.Transform);
            m_CircleFX.Transform.LocalPosition = Vector3.Zero;
            m_CircleFX.Transform.LocalScale = new Vector3(m_Range + unit.GetHitBoxRadius());
        }

        m_CircleFX?.Active = true;
        for (int i = 0; i < SERVER_COUNT; i++)
            m_Beams.Show(i, unit, IsThere(m_Clients[i]) ? this : null, m_Clients[i]?.GetUnit());
    }

    public void HideCircleFX()
    {
        m_CircleFX?.Active = false;
        m_Beams.Hide();
    }

    protected override void WhenStarted()
    {
        if (!Modes.InBattle)
            return;
        foreach (BuildingUnit building in BuildingUnit.GetAllOnScreen())
        {
            if (building.GetProcessor().GetAction<PowerAction2>() is { } client && IsInRange(building))
                Power(client);
        }
    }

    /// <summary>In the base, buildings can be added, removed and moved at any time.</summary>
    protected override void EachFrame()
    {
        if (!Modes.InBattleOrReplay)
            ConnectBase();
        else if (m_Unit?.GetCurrentAction() is EMPAction2 != m_IsOff)
            Switch(on: m_IsOff);
    }

    protected override void WhenQuitting() => m_Quitting = true;

    protected override void WhenDisabled()
    {
        if (!m_Quitting && !Modes.IsChanging)
            UnPower();
    }

    private static bool IsThere([NotNullWhen(true)] PowerAction2? client) => client != null && client.GetUnit().Exists();

    private bool IsInRange(Unit client) => m_Unit != null && BraskUtil.UnitsInRange(m_Unit, client, m_Range);

    /// <summary>Raiders don't meet a building before it is finished; until then, only its beams show what it is going to power.</summary>
    private void ConnectBase()
    {
        bool isInUse = m_Unit is not BuildingUnit { PlayerBuilding.IsInUse: false };
        foreach (PlayerBuilding building in PlayerData.GetPlayerBaseData().GetBuildings())
        {
            if (building.GetUnit() is not { } unit || unit.GetProcessor().GetAction<PowerAction2>() is not { } client)
                continue;
            bool isInRange = IsInRange(unit);
            if (isInRange)
                AddClient(client);
            else
                RemoveClient(client);
            if (isInRange && isInUse)
                client.Power(this);
            else
                client.UnPower(this);
        }
    }

    private void Switch(bool on)
    {
        m_IsOff = !on;
        if (!on)
            UnPower();
        else if (!m_Unit!.GetHealth().IsDead())
            m_Clients.Where(IsThere).ToList().ForEach(client => client!.Power(this));
    }

    private void Power(PowerAction2 client)
    {
        AddClient(client);
        client.Power(this);
    }
}

/*
 * Compares each attacking unit's action and target with those of the last look, and on an awkward
 * change puts the unit into m_Due with a time at most LATEST seconds away. The same EachFrame then
 * gives one or two orders for each entry whose time has come, through the cards of the HUD.
 * m_PauseEnd is shared by all units, so a plan for one holds up the others.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>
/// Gives random orders just after the attacker's units have begun or ended something that an order may upset: landing, boarding, a stun, a
/// skill, a walk, the death of a target. Some come in pairs, and many go where no player would send them.
/// </summary>
internal sealed class AwkwardOrders : Behaviour
{
    private const float LATEST = .6f, SHORTEST_PAUSE = .5f, LONGEST_PAUSE = 4;

    /// <summary>Beyond every coast and border.</summary>
    private const float FIELD_RADIUS = 50;

    private readonly Dictionary<Unit, (Action2? Action, Unit? Target)> m_Last = [];
    private readonly List<(double Time, Unit Unit)> m_Due = [];
    private double m_PauseEnd;

    private static Rng Dice => Rng.Shared;

    protected override void EachFrame()
    {
        if (!BattleTimer.IsBattleStarted() || ScreenManager.Get().GetScreen<UnitHUD>(ScreenType.UnitHUD) is not { } hud || !hud.IsOpen())
            return;
        foreach (Unit? unit in UnitManager.Get()!.GetUnitList())
        {
            // The pause is tested last, since IsAwkwardMoment also updates m_Last and must run
            // during a pause; otherwise an old change would pass for a new one afterwards.
            if (unit.Exists() && unit.GetTeam() == Team.Attacker && IsAwkwardMoment(unit) && Time.Now > m_PauseEnd)
                Plan(unit);
        }

        // Backwards, so that RemoveAt doesn't shift entries still to be visited. The list isn't
        // sorted by time: a delay of .6 can outlast a pause of .5.
        for (int i = m_Due.Count - 1; i >= 0; i--)
        {
            if (Time.Now < m_Due[i].Time)
                continue;
            for (int orders = Dice.Int(1, 3); orders > 0; orders--)
                GiveOrder(hud, m_Due[i].Unit);
            m_Due.RemoveAt(i);
        }
    }

    private static void GiveOrder(UnitHUD hud, Unit unit)
    {
        APBasePanel[] hand = [.. hud.GetPanels().OfType<APBasePanel>(), .. CardPlayer.GetHeroSpells(hud)];
        // This is -1 if no squad panel holds the unit, which Math.Max turns into slot 0.
        int slot = Array.FindIndex(hud.GetPanels(), panel => panel is UnitSpawningPanel squad && squad.GetUnits().Contains(unit));

        // Mostly the squad concerned, or else the hero.
        APBasePanel? card = Dice.Int(0, 3) == 0
            ? hand[Dice.Int(0, hand.Length)]
            : hud.GetCard(Math.Max(slot, 0), isSpell: false, isLeaderSpell: false);
        if (!CardPlayer.CanPlay(card))
            return;
        Vector3 point = ChoosePoint(unit);
        if (card is not BaseSpellPanel panel || panel.GetSpell() is not { } spell)
        {
            CardPlayer.Play(card!, point);
            return;
        }

        // A flare offers a seat only while it is dragged.
        spell.m_Gesture?.OnDragStarted(point, spell, panel);
        spell.m_Gesture?.OnDragging(point, spell, panel);
        CardPlayer.Play(panel, point);
        // Comes after the card is played, so that a seat offered by the drag is still there for
        // it.
        spell.m_Gesture?.OnDragEnded(point, spell, panel);
    }

    /// <summary>As when the squad's card is dropped on a vehicle.</summary>
    private static void DropIntoVehicle(Unit hero)
    {
        Unit[] rides = FindRides();
        if (rides.Length > 0)
            RideAlongPassive.AttachPilot(rides[Dice.Int(0, rides.Length)], hero, dropIn: true);
    }

    private static Unit[] FindRides() =>
    [
        .. UnitManager.Get()!.GetUnitList().OfType<Unit>()
            .Where(static unit => unit.GetTeam() == Team.Attacker && unit.GetPassive<RideAlongPassive>() != null),
    ];

    private static Vector3 ChoosePoint(Unit unit)
    {
        // Each list has one chance in four. The empty one leads to a random place on the field, as
        // does FindRides without a vehicle, which raises that chance to a half.
        Unit[][] choices = [[.. UnitManager.Get()!.GetUnitList().OfType<Unit>()], FindRides(), [unit], []];
        return (choices[Dice.Int(0, choices.Length)] is { Length: > 0 } units
            ? units[Dice.Int(0, units.Length)].GetPosition()
            : new Vector3(Dice.Float(-FIELD_RADIUS, FIELD_RADIUS), 0, Dice.Float(-FIELD_RADIUS, FIELD_RADIUS))) with { Y = 0 };
    }

    /// <summary>
    /// Going from walking to attacking is thus no awkward moment, but going from walking to an
    /// unlisted action is.
    /// </summary>
    private static bool IsRoutine(Action2? action) => action is null or IdleAction2 or MoveToTargetAction2 or RotateAction2 or BaseAttackAction2;

    private void Plan(Unit unit)
    {
        m_Due.Add((Time.Now + Dice.Float(0, LATEST), unit));
        m_PauseEnd = Time.Now + Dice.Float(SHORTEST_PAUSE, LONGEST_PAUSE);
    }

    private bool IsAwkwardMoment(Unit unit)
    {
        bool isNew = !m_Last.TryGetValue(unit, out var last);
        m_Last[unit] = (unit.GetCurrentAction(), unit.GetTarget());
        if (isNew && unit.GetAction<PilotAction2>() != null && Dice.Int(0, 2) == 0)
            DropIntoVehicle(unit);
        // Tests the former target, because the unit may have chosen another by now.
        return isNew || (last.Action != m_Last[unit].Action && !(IsRoutine(last.Action) && IsRoutine(m_Last[unit].Action)))
            || (last.Target != null && (!last.Target.Exists() || last.Target.GetHealth().IsDead()));
    }
}

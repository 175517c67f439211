/*
 * Selection collects the living units of the command spell and outlines them; the start of a drag
 * gives each a line. Every drag frame then refreshes the targets, picks one marker by what lies
 * under the pointer, and ends the lines at the point which that marker returns. OnUse lets the
 * markers fade and clears the fields, so the OnDragEnded that follows finds nothing left to kill.
 * The Show methods share the indicator fields, of which at most one effect marker is set at a
 * time.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Previews an order: a line from each commanded unit to a marker for moving, attacking or boarding.</summary>
public sealed class CommandSpellGesture : BaseSpellGesture
{
    public static readonly Color BLUE = Color.Parse("#2BF0FF");

    public Template? m_TargetRadiusPrefab;
    public Template? m_MovePrefab;
    public Template? m_BuildingPrefab;
    public Template? m_BuildingConfirmPrefab;
    public Template? m_RideAlongPrefab;

    /// <summary>Carries a <see cref="LineRenderer"/> on its root.</summary>
    public Template? m_LinePrefab;

    private readonly TargetHighlights m_Targets = new(UnitSelection.HighlightColor.SpellTargeting_Blue);
    private readonly List<Unit> m_Units = new(10);
    /// <summary>
    /// Runs parallel to m_Units: the line at index i belongs to the unit at index i, and null
    /// stands for a unit without a line.
    /// </summary>
    private readonly List<LineRenderer?> m_Lines = new(10);
    private CommandSpell? m_SpellTargeting;
    private SceneObject? m_TargetRadiusIndicator;
    private FXInstance? m_BuildingIndicator;
    private FXInstance? m_MoveIndicator;
    private FXInstance? m_RideIndicator;

    public override void OnSelected(BaseSpell spell, APBasePanel panel)
    {
        m_SpellTargeting = spell as CommandSpell;
        // Runs on deselection too, so the old outlines must go before the list that names their
        // units is cleared.
        foreach (Unit unit in m_Units)
            TargetHighlights.Highlight(unit, UnitSelection.HighlightColor.None);
        m_Units.Clear();
        if (panel.IsSelected() && m_SpellTargeting != null)
            SelectUnits(m_SpellTargeting);
        ShadeDeployZone(panel.IsSelected());
    }

    public override void OnDragStarted(Vector3 worldPos, BaseSpell spell, APBasePanel panel)
    {
        // Empties m_Lines as well; lines left from an earlier drag would shift the new ones away
        // from the indices of their units.
        StopFX(kill: true);
        m_SpellTargeting = spell as CommandSpell;
        if (m_TargetRadiusPrefab.Exists())
        {
            m_TargetRadiusIndicator = World.Copy(m_TargetRadiusPrefab, worldPos, Quaternion.Identity);
            m_TargetRadiusIndicator.Transform.LocalScale = new Vector3(spell.GetExtents().X);
            Recolor(m_TargetRadiusIndicator, BLUE);
        }

        foreach (Unit unit in m_Units)
            m_Lines.Add(unit.Exists() ? CreateLine(unit) : null);
    }

    public override void OnDragging(Vector3 worldPos, BaseSpell spell, APBasePanel panel)
    {
        m_Targets.Update(m_SpellTargeting, worldPos);
        // Withdrawn on every frame and granted again only by ShowFriend, so moving off the seat
        // cancels the boarding offer.
        m_SpellTargeting?.SetPilotAttachInRange(false);
        // The order of cases matters: a building gets the building marker whichever team owns it,
        // and only then is the team compared. A single enemy that is no building, or two or more
        // targets, falls through to the circle.
        DrawLines(m_Targets.Targets switch
        {
            [] => Show(ref m_MoveIndicator, m_MovePrefab, worldPos),
            [var target] when BraskUtil.IsBuilding(target) => ShowBuilding(target),
            [var target] when target.GetTeam() == spell.GetTeam() => ShowFriend(target, worldPos),
            _ => ShowRadius(worldPos),
        });
    }

    public override void OnUse(Vector3 worldPos, BaseSpell spell, APBasePanel panel) => StopFX(kill: false);

    public override void OnDragEnded(Vector3 worldPos, BaseSpell spell, APBasePanel panel) => StopFX(kill: true);

    private static void Stop(ref FXInstance? indicator, bool kill)
    {
        if (indicator?.IsValid() == true)
            indicator.Stop(kill);
        // Show reads null as the sign to spawn a new marker, so a stopped one must not stay in the
        // field.
        indicator = null;
    }

    private void SelectUnits(CommandSpell spell)
    {
        foreach (int id in spell.m_UnitInstanceIDs)
        {
            // Ids that no longer lead to a unit, or lead to a dead one, are skipped.
            if (UnitManager.Get()?.GetUnit(id) is not { } unit || unit.GetHealth().IsDead())
                continue;
            m_Units.Add(unit);
            TargetHighlights.Highlight(unit, UnitSelection.HighlightColor.SpellTargeting_Blue);
        }
    }

    private LineRenderer? CreateLine(Unit unit)
    {
        if (!m_LinePrefab.Exists() || World.Copy(m_LinePrefab).Get<LineRenderer>() is not { } line)
            return null;
        // Both ends start at the unit, so the line has no length until DrawLines moves them;
        // DrawLines writes to indices 0 and 1.
        line.Points = [unit.GetCenter(), unit.GetCenter()];
        // Takes only the hue from BLUE and keeps the prefab's own alpha at each end.
        line.Color = BLUE.WithAlpha(line.Color.A);
        line.EndColor = BLUE.WithAlpha(line.EndColor.A);
        return line;
    }

    /// <summary>Shows one of the three effect markers and hides everything else.</summary>
    /// <returns>The point where the lines end.</returns>
    private Vector3 Show(ref FXInstance? indicator, Template? prefab, Vector3 point)
    {
        m_TargetRadiusIndicator?.Active = false;
        // Null means that another marker, or none, was showing. The others are stopped before the
        // spawn, as stopping afterwards would clear the new marker too. While the same marker
        // stays in use, it is only moved.
        if (indicator == null)
        {
            StopIndicators(kill: true);
            indicator = FXManager.Spawn(prefab, point, Quaternion.Identity, null, autoLifetime: false);
        }

        indicator?.GetTransform().Position = point;
        return point;
    }

    private Vector3 ShowRadius(Vector3 point)
    {
        StopIndicators(kill: true);
        m_TargetRadiusIndicator?.Active = true;
        m_TargetRadiusIndicator?.Transform.Position = point;
        return point;
    }

    private Vector3 ShowBuilding(Unit building)
    {
        // The lines end at the building's own position and not at the pointer.
        Vector3 point = Show(ref m_BuildingIndicator, m_BuildingPrefab, building.GetPosition());
        // Extents are doubled to span the whole width: an X of 3 gives a scale of 6.
        m_BuildingIndicator?.GetTransform().LocalScale = new Vector3(2 * building.GetExtents().X);
        return point;
    }

    /// <summary>A free seat offers a ride to those who can board. Others come to heal, and so do mechanics away from the seat.</summary>
    private Vector3 ShowFriend(Unit friend, Vector3 point)
    {
        // A ride needs a forced unit with a PilotAction2 and a free seat on the friend; if one of
        // them is missing, the circle is shown.
        if (m_SpellTargeting?.GetForcedUnit() is not { } rider || rider.GetAction<PilotAction2>() == null
            || !RideAlongPassive.GetFreeAttachPoint(friend, out var attachPoint))
            return ShowRadius(point);
        Vector3 seat = attachPoint.m_Parent!.Position;
        // At exactly PILOT_ATTACH_DISTANCE a mechanic still counts as away from the seat and gets
        // the circle.
        if (rider.GetTargeting() is HealTargetingSO { m_Mechanical: true } && Vector3.Distance(point, seat) >= CommandSpell.PILOT_ATTACH_DISTANCE)
            return ShowRadius(point);
        m_SpellTargeting.SetPilotAttachInRange(true);
        return Show(ref m_RideIndicator, m_RideAlongPrefab, seat);
    }

    private void DrawLines(Vector3 end)
    {
        // m_Units is refilled on selection and m_Lines at the start of a drag, so their lengths
        // can differ.
        for (int i = 0; i < Math.Min(m_Units.Count, m_Lines.Count); i++)
        {
            if (m_Lines[i] is not { } line)
                continue;
            if (m_Units[i].Exists() && !m_Units[i].GetHealth().IsDead())
            {
                line.Points[0] = m_Units[i].GetCenter();
                line.Points[1] = end;
                continue;
            }

            World.Destroy(line.Object);
            // The slot is emptied, not removed, so that the later lines keep the indices of their
            // units.
            m_Lines[i] = null;
        }
    }

    /// <param name="kill">False, after an order was given, lets the markers confirm it and fade.</param>
    private void StopFX(bool kill)
    {
        World.Destroy(m_TargetRadiusIndicator);
        m_TargetRadiusIndicator = null;
        // Must come before StopIndicators, which clears the building marker whose place and scale
        // the confirmation takes over.
        if (!kill && m_BuildingIndicator?.GetTransform() is { } marker)
            FXManager.Spawn(m_BuildingConfirmPrefab, marker, child: false, autoLifetime: true)?.GetTransform().LocalScale = marker.LocalScale;
        StopIndicators(kill);
        foreach (LineRenderer? line in m_Lines)
            World.Destroy(line?.Object);
        m_Lines.Clear();
        m_Targets.Clear();
    }

    private void StopIndicators(bool kill)
    {
        // Killed even when the others may fade, because the confirmation effect takes its place.
        Stop(ref m_BuildingIndicator, kill: true);
        Stop(ref m_MoveIndicator, kill);
        Stop(ref m_RideIndicator, kill);
    }
}

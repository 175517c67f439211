using System.Collections;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Lists the kinds of buildings whose limit a headquarters level raises.</summary>
public sealed class UnlockedBuildings : Behaviour
{
    private readonly List<UnlockedBuilding> m_Entries = [];

    /// <summary>Cloned for each kind.</summary>
    [Authored] public UnlockedBuilding? Source { get; private set; }

    /// <summary>Arranges the entries in its area.</summary>
    [Authored] public RewardGrid? Grid { get; private set; }

    /// <summary>Names are written smaller than this only where many share the area.</summary>
    [Authored] public float NameSize { get; private set; } = 17;

    /// <summary>By how much the pictures of a single row may grow into the room above them; the width of a cell is the limit.</summary>
    [Authored] public float Headroom { get; private set; }

    /// <summary>Describes a single building, which then stands on the left. Optional.</summary>
    [Authored] public Text? Words { get; private set; }

    /// <summary>Seconds before the first entry and between two; 0 shows all at once.</summary>
    [Authored] public float Interval { get; private set; }

    public void Show(int fromLevel, int toLevel)
    {
        StopAll();
        m_Entries.ForEach(static entry => World.Destroy(entry.Object));
        m_Entries.Clear();
        Source!.Object.Active = false;
        Faction faction = PlayerWallet.Get()!.GetPlayerFaction();
        foreach (BuildingRestriction limits in BuildingRestrictionDB.GetValues())
        {
            int gain = limits.m_Limit.ElementAtOrDefault(toLevel) - limits.m_Limit.ElementAtOrDefault(fromLevel);
            if (gain < 1 || BuildingDB.Get(CardNames.NameLevelToID(limits.m_ID, 1)) is not { m_Hidden: false } row || row.m_Faction != faction)
                continue;
            UnlockedBuilding entry = World.Copy(Source, Source.Transform.Parent);
            entry.Show(row, gain);
            if (Words != null)
                LocUtil.AssignText(Words, row.GetTextDescription());
            m_Entries.Add(entry);
        }

        Grid!.Fit(m_Entries.Count);
        foreach (UnlockedBuilding entry in m_Entries)
            entry.NameText!.Size = MathF.Min(entry.NameText.Size, NameSize / Grid.Scale);
        Words?.Object.Active = m_Entries.Count == 1;
        GrowPictures();
        if (Interval > 0)
            Run(Reveal());
    }

    private void GrowPictures()
    {
        Grid cells = Grid!.Grid!;
        bool isOneRow = m_Entries.Count <= cells.Columns;
        float growth = isOneRow ? Math.Clamp((((RectTransform)Grid.Transform).Size.Y / Grid.Scale) - cells.Cell.Y, 0, Headroom) : 0;
        m_Entries.ForEach(entry => entry.GrowPicture(growth));
        float aside = Words?.Object.Active == true ? (Words.Rect.Size.X - Words.Rect.AnchoredPosition.X) / 2 : 0;
        ((RectTransform)cells.Transform).AnchoredPosition = new Vector2(-aside, -growth * Grid.Scale / 2);
    }

    private IEnumerator Reveal()
    {
        foreach (UnlockedBuilding entry in m_Entries)
            entry.Transform.LocalScale = Vector3.Zero;
        foreach (UnlockedBuilding entry in m_Entries)
        {
            yield return Wait.Seconds(Interval);
            UIZoopAnimation.StartZoop(entry.Object, true);
            AudioManager.Instance?.PlaySoundAndForget(SoundNames.UI_CARGO_REVEAL);
        }
    }
}

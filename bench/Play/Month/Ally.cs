/*
 * Plays the alliance part of a visit through the interface: Visit opens the alliance page from the
 * base, lets Join find an alliance if the player has none, then gives and requests cards on the
 * log tab. The favourites from Purse steer both halves, since they are what Give holds back and
 * what Ask looks for.
 */
using static Ironvale.Bench.Play.Purse;

namespace Ironvale.Bench.Play;

/// <summary>Joins an alliance, gives away cards that the squad doesn't need, and asks for those that it does.</summary>
internal sealed class Ally(Controls controls)
{
    private const int JOINING_HEADQUARTERS = 3;

    public void Visit() => controls.Do(GameMode.Base, () =>
    {
        if (Headquarters < JOINING_HEADQUARTERS || !Controls.IsShown("NonCombatHUD/LowerRight/Alliance"))
            return;
        controls.Click("NonCombatHUD/LowerRight/Alliance");
        if (Own.GetPlayerAlliance() == 0)
            Join();
        controls.Click("Home/Tabs/Log");
        controls.Idle(1);
        Give();
        Ask();
    });

    private void Join()
    {
        controls.Click("Splash/Yes");
        controls.Idle(1);
        // A row may turn the player away, so each pass tries the next one until the player has an
        // alliance. Past the last row the lookup gives null, and the fault ends the search.
        for (int row = 0; Own.GetPlayerAlliance() == 0; row++)
        {
            AllianceListItem[] listed = [.. World.All<AllianceListItem>().Where(static item => item.IsRunning)];
            controls.Click(listed.ElementAtOrDefault(row)?.Object ?? throw new PlayFault("None of the listed alliances takes the player"));
            controls.Idle(1);
            if (Controls.IsShown("Details/Summary/Join"))
                controls.Click("Details/Summary/Join");
            controls.Idle(1);
        }
    }

    private void Give()
    {
        HashSet<int> kept = [.. Favourites.Select(static card => CardNames.NameLevelToID(card.GetSquadData().m_Name, 1))];
        // The left side is read before the assignment on the right, so each pass compares the
        // previous total with the current one: -1 < 0 starts the loop, 0 < 1 goes on after a gift,
        // and 1 < 1 ends it when a pass gave nothing.
        for (int gifts = -1; gifts < (gifts = Own.GetDonationTotal());)
        {
            if (World.All<AllianceLogDonationRequest>().Where(request => request.IsRunning && !kept.Contains(request.GetUnitID()))
                    .SelectMany(static request => request.Object.GetAllBelow<Button>())
                    .FirstOrDefault(static button => button.Object.Name == "Give") is { } give)
            {
                // The button can vanish between the search and the click, and only then is the
                // fault swallowed.
                try
                {
                    controls.Click(give.Object);
                }
                catch (PlayFault) when (!give.Exists() || !give.Object.ActiveInTree)
                {
                    Controls.Note("another member gave the last card");
                }
            }
        }
    }

    private void Ask()
    {
        if (Controls.IsShown("Home/Summary/Ask/Timer") || Own.PlayerHasDonationRequest())
            return;
        controls.Click("Home/Summary/Ask");
        controls.Idle(1);
        // Of the favourites that the selector offers, the one with the lowest level is requested.
        string? wanted = Favourites.OrderBy(static card => card.GetLevel()).Select(static card => card.GetSquadData().m_Name)
            .FirstOrDefault(static name => Controls.IsShown($"DonationUnitSelector/Rows/{name}"));
        if (wanted == null)
            return;
        controls.Click($"DonationUnitSelector/Rows/{wanted}");
        controls.Click($"DonationUnitSelector/{wanted}/Request");
    }
}

using Ironvale.Bench.Drawing;

namespace Ironvale.Bench.Play;

/// <summary>Lets every event happen in every situation, takes the way out, and prints what is open after each and what is wrong.</summary>
internal sealed class MatrixRun(Options options, TextWriter report)
{
    /// <summary>In seconds; longer than pages take to open.</summary>
    private const double PAUSE = 2;

    private int m_Cells, m_Faults;

    public int Run()
    {
        using var tester = new Tester(options.GetNumber("seed", 1));
        foreach (Entry row in Choose(Rows.All, "rows"))
        {
            report.WriteLine($"\n{row.Name}");
            PlayRow(tester, row);
            tester.StartOver();
        }

        report.WriteLine($"\n{m_Cells} cells, {m_Faults} faults");
        return m_Faults > 0 ? 1 : 0;
    }

    /// <summary>All, unless the option has parts of their names.</summary>
    private IEnumerable<Entry> Choose(Entry[] all, string option) =>
        all.Where(entry => options[option]?.Split(',').Any(entry.Name.Contains) != false);

    private void PlayRow(Tester tester, Entry row)
    {
        bool isThere = false;
        foreach (Entry column in Choose(Columns.All, "columns"))
        {
            if (!isThere && PlayFault.Find(() => Enter(tester, row)) is { } obstacle)
            {
                report.WriteLine($"  can't be reached: {obstacle}");
                return;
            }

            isThere = !column.CanBegin;
            if (!isThere)
                PlayCell(tester, column);
        }
    }

    /// <summary>The log lists what could be clicked next, for further rows.</summary>
    private static void Enter(Tester tester, Entry row)
    {
        row.Play(tester);
        tester.Controls.Idle(PAUSE);
        Controls.Note($"in \"{row.Name}\": {string.Join(", ", ClickTarget.FindInUI().Select(static target => target.Object.Path))}");
    }

    private void PlayCell(Tester tester, Entry column)
    {
        string opened = "", hud = "";
        string? fault = PlayFault.Find(() =>
        {
            column.Play(tester);
            tester.Controls.Idle(PAUSE);
            (opened, hud) = (tester.Opened, HudLine.Describe());
            tester.Leave();
        });
        m_Cells++;
        report.WriteLine($"  {column.Name,-20} {opened} | {hud}");
        if (fault == null)
            return;
        m_Faults++;
        report.WriteLine($"    FAULT: {fault}");
        tester.StartOver();
    }
}

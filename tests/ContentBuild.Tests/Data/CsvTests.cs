using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Tests;

public sealed class CsvTests
{
    [Fact]
    public void An_unclosed_quote_is_reported_with_file_and_line()
    {
        List<Problem> problems = [];
        var file = new DesignFile("items.csv", "id,text\na,\"two\nlines\"\nb,\"open\nc,lost\n", problems);

        Assert.Single(file.Rows);
        Assert.Equal(Problem.At("items.csv", 4, "a quote is not closed"), Assert.Single(problems));
    }
}

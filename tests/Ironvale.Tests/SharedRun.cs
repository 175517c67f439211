using System.Reflection;
using Xunit.Abstractions;
using Xunit.Sdk;

[assembly: TestFramework("Ironvale.Tests.SharedRun", "Ironvale.Ironvale.Tests")]

namespace Ironvale.Tests;

/// <summary>
/// Lets several processes share one run, because a process can run only one game. Each test goes to whichever process is free first: that
/// one claims it in a folder that all of them know. Without such a folder, a process runs all of its tests.
/// </summary>
public sealed class SharedRun(IMessageSink diagnostics) : XunitTestFramework(diagnostics)
{
    private static readonly string? s_Claims = Environment.GetEnvironmentVariable("IRONVALE_TEST_CLAIMS");

    protected override ITestFrameworkExecutor CreateExecutor(AssemblyName assemblyName) =>
        s_Claims == null ? base.CreateExecutor(assemblyName) : new Executor(assemblyName, SourceInformationProvider, DiagnosticMessageSink);

    private static bool TryClaim(ITestCase test)
    {
        string claim = Path.Combine(s_Claims!, test.UniqueID);
        try
        {
            File.Open(claim, FileMode.CreateNew).Dispose();
            return true;
        }
        catch (IOException) when (File.Exists(claim))
        {
            return false;
        }
    }

    private sealed class Executor(AssemblyName assemblyName, ISourceInformationProvider sources, IMessageSink diagnostics)
        : XunitTestFrameworkExecutor(assemblyName, sources, diagnostics)
    {
        protected override async void RunTestCases(IEnumerable<IXunitTestCase> tests, IMessageSink sink, ITestFrameworkExecutionOptions options)
        {
            using var runner = new Runner(TestAssembly, tests, DiagnosticMessageSink, sink, options);
            await runner.RunAsync();
        }
    }

    private sealed class Runner(
        ITestAssembly assembly, IEnumerable<IXunitTestCase> tests, IMessageSink diagnostics, IMessageSink sink, ITestFrameworkExecutionOptions options)
        : XunitTestAssemblyRunner(assembly, tests, diagnostics, sink, options)
    {
        protected override async Task<RunSummary> RunTestCollectionAsync(
            IMessageBus messages, ITestCollection collection, IEnumerable<IXunitTestCase> tests, CancellationTokenSource cancellation)
        {
            var total = new RunSummary();
            foreach (IXunitTestCase test in tests.Where(TryClaim))
                total.Aggregate(await base.RunTestCollectionAsync(messages, collection, [test], cancellation));
            return total;
        }
    }
}

// Writes one line to the console and then ends the process.
Console.WriteLine("Zelk");

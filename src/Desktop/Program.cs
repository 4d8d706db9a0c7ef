Console.WriteLine("Zelk");
